/*
 * Gives the number from trainCrossDays for a train and a date; either may still be missing while
 * data loads.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { trainCrossDays, TrainTimes } from '../dates/day-text';
import type { DateValue } from '../dates/dayjs';

@Pipe({ name: 'crossDays' })
export class CrossDaysPipe implements PipeTransform {
  transform(train: TrainTimes | null | undefined, date: DateValue | null | undefined): number {
    return trainCrossDays(train, date);
  }
}
