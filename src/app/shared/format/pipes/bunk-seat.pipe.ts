/*
 * Shows how many seats are left, but only up to the threshold. Above it, the result is null.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { seatsLeftText } from '../flight/flight-labels';

@Pipe({ name: 'bunkSeat' })
export class BunkSeatPipe implements PipeTransform {
  transform(seats: number | null | undefined, threshold = 5): string | null {
    return seatsLeftText(seats, threshold);
  }
}
