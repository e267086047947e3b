/*
 * Shows a card number in groups of four. With `masked`, "7890" becomes "******** 7890".
 */
import { Pipe, PipeTransform } from '@angular/core';
import { cardNoText } from '../text-masks';

@Pipe({ name: 'cardNoShow' })
export class CardNoShowPipe implements PipeTransform {
  transform(cardNo: string | null | undefined, masked = false): string {
    return cardNoText(cardNo, masked);
  }
}
