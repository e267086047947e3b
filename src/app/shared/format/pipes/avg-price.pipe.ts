/*
 * Shows the average price of a rate plan in templates, with averagePriceText doing the formatting.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { averagePriceText, RatePlanPrice } from '../hotel/hotel-labels';

@Pipe({ name: 'avgPrice' })
export class AvgPricePipe implements PipeTransform {
  transform(plan: RatePlanPrice | null | undefined): string {
    return averagePriceText(plan);
  }
}
