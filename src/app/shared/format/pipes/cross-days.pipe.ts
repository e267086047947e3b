import { Pipe, PipeTransform } from '@angular/core';
import { trainCrossDays, TrainTimes } from '../day-text';
import type { DateValue } from '../dayjs';

@Pipe({ name: 'crossDays' })
export class CrossDaysPipe implements PipeTransform {
  transform(train: TrainTimes | null | undefined, date: DateValue | null | undefined): number {
    return trainCrossDays(train, date);
  }
}
