/*
 * Writes a number as a Chinese numeral through chineseNumeral; null and undefined also go there.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { chineseNumeral } from '../text-masks';

@Pipe({ name: 'numberCn' })
export class NumberCnPipe implements PipeTransform {
  transform(number: number | null | undefined): string {
    return chineseNumeral(number);
  }
}
