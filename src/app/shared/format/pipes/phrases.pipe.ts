import { Pipe, PipeTransform } from '@angular/core';

/**
 * For sentences in elements with the class `mvr-places`: puts a space without a width after each punctuation
 * mark. Safari breaks the lines of these elements only at spaces, and where there is none, inside words.
 */
@Pipe({ name: 'phrases' })
export class PhrasesPipe implements PipeTransform {
  transform(text: string): string {
    return text.replace(/[，；：。！？）]+/g, '$&\u200b');
  }
}
