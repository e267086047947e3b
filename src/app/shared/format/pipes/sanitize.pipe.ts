/*
 * Returns the HTML from sanitizeHtml as a plain string, which Angular still sanitizes in an
 * innerHTML binding.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { sanitizeHtml } from '../sanitize-html';

@Pipe({ name: 'sanitize' })
export class SanitizePipe implements PipeTransform {
  transform(html: string | null | undefined): string | null | undefined {
    return sanitizeHtml(html);
  }
}
