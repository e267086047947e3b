/*
 * Searches the bunks of a flight through findLowPriceBunk, by type and minimum price.
 */
import { Pipe, PipeTransform } from '@angular/core';
import type { BunkInfo } from '@app/flight/shared/flight-records';
import { findLowPriceBunk } from '../flight/flight-labels';

@Pipe({ name: 'lowPriceBunk' })
export class LowPriceBunkPipe implements PipeTransform {
  /**
   * The type parameter hands back the caller's own bunk type. A missing flight counts as one
   * without bunks.
   */
  transform<Bunk extends Pick<BunkInfo, 'bunkType' | 'adultPrice'>>(
    flight: { readonly bunks?: readonly Bunk[] } | null | undefined,
    bunkTypes: readonly string[],
    minPrice = 0,
  ): Bunk | undefined {
    return findLowPriceBunk(flight?.bunks ?? [], bunkTypes, minPrice);
  }
}
