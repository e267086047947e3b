import { Pipe, PipeTransform } from '@angular/core';
import { yuanText } from '../money';

@Pipe({ name: 'yuan' })
export class YuanPipe implements PipeTransform {
  transform(amount: number | string | null | undefined, hasCents?: boolean): string {
    return yuanText(amount, hasCents);
  }
}
