/*
 * Turns a number of seconds into text through countdownText; null and undefined also go there.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { countdownText } from '../dates/countdown-text';

@Pipe({ name: 'resetTime' })
export class ResetTimePipe implements PipeTransform {
  transform(seconds: number | null | undefined): string {
    return countdownText(seconds);
  }
}
