/**
 * Whether the field has to stay as it is. While the user composes a word with the keyboard, for example in
 * pinyin, a change would lose the word. An undone correction must not be made again at once.
 */
function mustStay(event: Event): boolean {
  const typing: Event = event instanceof CustomEvent ? event.detail?.event : event;
  // The browsers of iOS 16.0 to 16.3 have `inputType`, but not `isComposing`.
  return (
    typing instanceof InputEvent && (typing.isComposing || /Composition|^history/.test(typing.inputType))
  );
}

/**
 * Replaces the part of a field's text that differs, as if the user had typed it. Unlike a change of `value`,
 * this keeps the steps that the user can undo. Returns false if that isn't possible.
 */
export function retype(field: HTMLInputElement, text: string): boolean {
  const { value, selectionStart } = field;
  if (document.activeElement !== field || selectionStart === null || !('execCommand' in document))
    return false;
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
  const isRetyped = !!typing && retype(typing, text);
  if (!isRetyped) field.value = text;
  if (isRetyped || caret < entered.length) typing?.setSelectionRange(place, place);
  return text;
}
