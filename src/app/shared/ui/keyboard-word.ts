import { DOCUMENT, Injectable, type Signal, inject, linkedSignal, signal } from '@angular/core';

/**
 * Follows the word that the user is composing with the keyboard. In pinyin, for example, the field contains
 * letters until the user has chosen the Chinese characters.
 */
@Injectable({ providedIn: 'root' })
export class KeyboardWord {
  private readonly unfinished = signal(false);
  /** False after a tap, too: a tap on a button may send the form with the unfinished word. */
  readonly isUnfinished = this.unfinished.asReadonly();
  private field?: EventTarget | null;

  constructor() {
    const document = inject(DOCUMENT);
    const follow = (events: string[], isUnfinished: boolean, react?: (event: Event) => void) => {
      for (const name of events) {
        document.addEventListener(
          name,
          event => {
            react?.(event);
            this.unfinished.set(isUnfinished);
          },
          { capture: true },
        );
      }
    };
    follow(['compositionstart', 'compositionupdate'], true, ({ target }) => (this.field = target));
    follow(['compositionend', 'focusout'], false, () => (this.field = undefined));
    follow(['click'], false);
  }

  /**
   * Must be called before the app replaces the text of a field that may contain an unfinished word. The
   * browser then drops the word without an event, and the field would wait for the end of the word for ever.
   */
  finish(): void {
    this.field?.dispatchEvent(new CompositionEvent('compositionend', { bubbles: true }));
  }
}

/**
 * Returns the error messages to show for a field. While the user is composing a word, messages can disappear,
 * but new ones wait for the end of the word. Must be called in an injection context.
 */
export function errorsAfterWord(errors: () => readonly string[]): Signal<readonly string[]> {
  const word = inject(KeyboardWord);
  return linkedSignal<{ texts: readonly string[]; isUnfinished: boolean }, readonly string[]>({
    source: () => ({ texts: errors(), isUnfinished: word.isUnfinished() }),
    computation: ({ texts, isUnfinished }, previous) =>
      isUnfinished ? texts.filter(text => previous?.value.includes(text)) : texts,
  }).asReadonly();
}
