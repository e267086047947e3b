/**
 * Whether the user is still composing a character with the keyboard. Changing the field at this moment would
 * lose the text.
 */
const isComposing = (event: Event): boolean => {
  const typing: Event = event instanceof CustomEvent ? event.detail?.event : event;
  return typing instanceof InputEvent && typing.isComposing;
};

/**
 * Cleans the text that the user has typed or pasted into a text field, and returns it. Call it on `input` and
 * `compositionend`. The field must have no `maxlength` attribute: the browser would cut the text before this
 * function can clean it.
 */
export function cleanTyped(event: Event, clean: (text: string) => string, maxlength = Infinity): string {
  const field = event.currentTarget as HTMLInputElement | HTMLIonInputElement;
  const entered = String(field.value ?? '');
  if (isComposing(event)) return entered;
  const typing = field instanceof HTMLInputElement ? field : field.querySelector('input');
  const caret = typing?.selectionStart ?? entered.length;
  const full = clean(entered);
  // If the text is too long, remove characters before the cursor, where the user is typing, not at the end.
  const end = clean(entered.slice(0, caret)).length;
  const place = Math.max(0, end - Math.max(0, full.length - maxlength));
  const text = (full.slice(0, place) + full.slice(end)).slice(0, maxlength);
  if (text === entered) return text;
  field.value = text;
  if (caret < entered.length) typing?.setSelectionRange(place, place);
  return text;
}
