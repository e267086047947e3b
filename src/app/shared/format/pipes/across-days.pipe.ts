/*
 * Makes countCrossDays usable in templates. As a pure pipe, it counts again only when an argument
 * changes.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { CommonUtils } from '../common-utils';
import type { DateValue } from '../dates/dayjs';

@Pipe({ name: 'acrossDays' })
export class AcrossDaysPipe implements PipeTransform {
  transform(start: DateValue, end: DateValue): number {
    return CommonUtils.countCrossDays(start, end);
  }
}
