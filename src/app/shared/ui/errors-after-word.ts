import { DOCUMENT, Injectable, type Signal, inject, linkedSignal, signal, untracked } from '@angular/core';

/**
 * Whether the user is composing a word with the keyboard. In pinyin, for example, the field contains letters
 * until the user has chosen the Chinese characters.
 */
@Injectable({ providedIn: 'root' })
class UnfinishedWord {
  readonly exists = signal(false);

  constructor() {
    const document = inject(DOCUMENT);
    const follow = (exists: boolean, ...events: string[]) => {
      // Older browsers send "focusout" at once when a template disables the focused button. Angular refuses to
      // set a signal at that time, except in `untracked`.
      const listener = () => untracked(() => this.exists.set(exists));
      for (const name of events) document.addEventListener(name, listener, { capture: true });
    };
    follow(true, 'compositionstart', 'compositionupdate');
    // A tap may send the form in the middle of a word. The user must then see what is wrong.
    follow(false, 'compositionend', 'focusout', 'click');
  }
}

/**
 * Returns the error messages to show for a field. While the user is composing a word, messages can disappear,
 * but new ones wait for the end of the word. Must be called in an injection context.
 */
export function errorsAfterWord(errors: () => readonly string[]): Signal<readonly string[]> {
  const isUnfinished = inject(UnfinishedWord).exists;
  return linkedSignal<{ texts: readonly string[]; waits: boolean }, readonly string[]>({
    source: () => ({ texts: errors(), waits: isUnfinished() }),
    computation: ({ texts, waits }, previous) =>
      waits ? texts.filter(text => previous?.value.includes(text)) : texts,
  }).asReadonly();
}
