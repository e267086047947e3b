/**
 * Whether the user is still composing a word with the keyboard, for example in pinyin. Changing the field at
 * this moment would lose the word. The browsers of iOS 16.0 to 16.3 have `inputType`, but not `isComposing`.
 */
const isComposing = ({ isComposing, inputType }: InputEvent): boolean =>
  isComposing || /Composition/.test(inputType);

/** Whether the field has to stay as it is: an undone correction must not be made again at once. */
function mustStay(event: Event): boolean {
  const typing: Event = event instanceof CustomEvent ? event.detail?.event : event;
  return typing instanceof InputEvent && (isComposing(typing) || typing.inputType.startsWith('history'));
}

/**
 * Replaces the part of a field's text that differs, as if the user had typed it. Unlike a change of `value`,
 * this keeps the steps that the user can undo. Returns false if the browser refuses.
 */
function retype(field: HTMLInputElement, text: string): boolean {
  if (document.activeElement !== field || !('execCommand' in document)) return false;
  const { value } = field;
  const shorter = Math.min(value.length, text.length);
  let start = 0;
  while (start < shorter && value[start] === text[start]) start++;
  let rest = 0;
  while (rest < shorter - start && value.at(-1 - rest) === text.at(-1 - rest)) rest++;
  field.setSelectionRange(start, value.length - rest);
  const typed = text.slice(start, text.length - rest);
  return document.execCommand(typed ? 'insertText' : 'delete', false, typed) && field.value === text;
}

/**
 * Cleans the text that the user has typed or pasted into a text field, and returns it. Corrects the field,
 * too, but not while the user composes a word or undoes a change. Call it on `input` and `compositionend`. The
 * field must have no `maxlength` attribute: the browser would cut the text before this function can clean it.
 */
export function cleanTyped(event: Event, clean: (text: string) => string, maxlength = Infinity): string {
  const field = event.currentTarget as HTMLInputElement | HTMLIonInputElement;
  const typing = field instanceof HTMLInputElement ? field : field.querySelector('input');
  const entered = String((typing ?? field).value ?? '');
  const caret = typing?.selectionStart ?? entered.length;
  const full = clean(entered);
  // If the text is too long, remove characters before the cursor, where the user is typing, not at the end.
  const end = clean(entered.slice(0, caret)).length;
  const place = Math.max(0, end - Math.max(0, full.length - maxlength));
  const text = (full.slice(0, place) + full.slice(end)).slice(0, maxlength);
  if (text === entered || mustStay(event)) return text;
  if (!typing || !retype(typing, text)) field.value = text;
  if (caret < entered.length) typing?.setSelectionRange(place, place);
  return text;
}
