/*
 * Shows a mobile number as maskMobile masks it; null and undefined also go there.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { maskMobile } from '../text-masks';

@Pipe({ name: 'mobileEncrypt' })
export class MobileEncryptPipe implements PipeTransform {
  transform(mobile: string | null | undefined): string {
    return maskMobile(mobile);
  }
}
