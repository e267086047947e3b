/*
 * Turns a discount, given as a number or a string, into its label through discountText.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { discountText } from '../flight/flight-labels';

@Pipe({ name: 'discount' })
export class DiscountPipe implements PipeTransform {
  transform(discount: number | string | null | undefined): string {
    return discountText(discount);
  }
}
