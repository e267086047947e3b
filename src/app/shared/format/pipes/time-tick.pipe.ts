/*
 * Turns the seconds left for a payment into text with `payCountdownText`, which also receives
 * missing values.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { payCountdownText } from '../dates/countdown-text';

@Pipe({ name: 'timeTick' })
export class TimeTickPipe implements PipeTransform {
  transform(seconds: number | null | undefined): string {
    return payCountdownText(seconds);
  }
}
