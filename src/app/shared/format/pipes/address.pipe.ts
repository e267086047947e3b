/*
 * Shows an address through addressText. Pure, so a change inside the same object isn't noticed.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { addressText, PostalAddress } from '../text-masks';

@Pipe({ name: 'address' })
export class AddressPipe implements PipeTransform {
  transform(address: PostalAddress | null | undefined): string {
    return addressText(address);
  }
}
