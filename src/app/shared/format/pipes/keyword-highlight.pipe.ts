/*
 * Marks a keyword inside a text with a colour, as HTML from highlightKeyword.
 */
import { inject, Pipe, PipeTransform } from '@angular/core';
import { DomSanitizer, SafeHtml } from '@angular/platform-browser';
import { highlightKeyword } from '../highlight-keyword';

@Pipe({ name: 'keywordHighlight' })
export class KeywordHighlightPipe implements PipeTransform {
  private readonly sanitizer = inject(DomSanitizer);

  transform(
    text: string | null | undefined,
    keyword: string | null | undefined,
    color = 'dodgerBlue',
    caseSensitive = false,
  ): SafeHtml | string {
    // With nothing to mark, the result stays a plain string, which Angular still sanitizes in an
    // innerHTML binding.
    if (!text || !keyword) return text ?? '';
    // Angular doesn't filter this result, so any escaping is up to highlightKeyword.
    return this.sanitizer.bypassSecurityTrustHtml(highlightKeyword(text, keyword, color, caseSensitive));
  }
}
