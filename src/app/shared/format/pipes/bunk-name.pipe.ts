/*
 * Shows the name of a cabin. A code that bunkName doesn't know, such as B, stays unchanged.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { bunkName } from '../flight/flight-labels';

@Pipe({ name: 'bunkName' })
export class BunkNamePipe implements PipeTransform {
  transform(code: string | null | undefined): string | null | undefined {
    return bunkName(code);
  }
}
