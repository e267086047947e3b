/*
 * Passes a train and a date string to trainCrossDays and gives the template the number it returns.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { trainCrossDays, TrainTimes } from '../dates/day-text';

@Pipe({ name: 'countAcrossDays' })
export class CountAcrossDaysPipe implements PipeTransform {
  transform(train: TrainTimes | null | undefined, date: string): number {
    return trainCrossDays(train, date);
  }
}
