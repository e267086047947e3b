/*
 * Lets HTML into a binding without Angular's own sanitizing.
 */
import { inject, Pipe, PipeTransform } from '@angular/core';
import { DomSanitizer, SafeHtml } from '@angular/platform-browser';
import { removeActiveContent } from '../active-content';

@Pipe({ name: 'innerHtml' })
export class InnerHtmlPipe implements PipeTransform {
  private readonly sanitizer = inject(DomSanitizer);

  transform(html: string | null | undefined): SafeHtml {
    // removeActiveContent has to run first, because Angular removes nothing from the result.
    return this.sanitizer.bypassSecurityTrustHtml(removeActiveContent(html));
  }
}
