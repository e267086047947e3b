/*
 * Passes the bunkTag and adultPrice of a bunk to prizePointText, which may give null instead of a
 * text.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { prizePointText } from '../flight/flight-labels';
import type { BunkInfo } from '@app/flight/shared/flight-records';

@Pipe({ name: 'flightPrizePointTag' })
export class FlightPrizePointTagPipe implements PipeTransform {
  transform(bunk: Pick<BunkInfo, 'bunkTag' | 'adultPrice'> | null | undefined): string | null {
    return prizePointText(bunk);
  }
}
