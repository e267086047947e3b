/*
 * Formats amounts for templates with the functions of `money`. The two pipes differ in that only
 * `yuan` lets the template pass `hasCents`.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { plainYuan, yuanText } from '../money';

@Pipe({ name: 'yuan' })
export class YuanPipe implements PipeTransform {
  transform(amount: number | string | null | undefined, hasCents?: boolean): string {
    return yuanText(amount, hasCents);
  }
}

@Pipe({ name: 'plainYuan' })
export class PlainYuanPipe implements PipeTransform {
  transform(amount: number | string | null | undefined): string {
    return plainYuan(amount);
  }
}
