/*
 * Cuts a text for templates; the ellipsis comes on top of `maxLength`: "abcdef" with 3 becomes
 * "abc...".
 */
import { Pipe, PipeTransform } from '@angular/core';
import { cutText } from '../text-masks';

@Pipe({ name: 'text' })
export class TextPipe implements PipeTransform {
  transform(text: string | null | undefined, maxLength: number, withEllipsis = false): string {
    return cutText(text, maxLength, withEllipsis);
  }
}
