/** Changing the field while a keyboard composes would lose the text, which may hold blanks meanwhile. */
const isComposing = (event: Event): boolean => {
  const typing: Event = event instanceof CustomEvent ? event.detail?.event : event;
  return typing instanceof InputEvent && typing.isComposing;
};

/**
 * Cleans what the user typed or pasted into a native input or an `ion-input`, and returns the text. Called on
 * each input and on `compositionend`. A number is cleaned before it is cut to its length, so the field itself
 * has no `maxlength`.
 */
export function cleanTyped(event: Event, clean: (text: string) => string, maxlength = Infinity): string {
  const field = event.currentTarget as HTMLInputElement | HTMLIonInputElement;
  const entered = String(field.value ?? '');
  if (isComposing(event)) return entered;
  const typing = field instanceof HTMLInputElement ? field : field.querySelector('input');
  const caret = typing?.selectionStart ?? entered.length;
  const full = clean(entered);
  // After a correction in the middle, the caret and the digits behind it stay, even if there is no room left.
  const end = clean(entered.slice(0, caret)).length;
  const place = Math.max(0, end - Math.max(0, full.length - maxlength));
  const text = (full.slice(0, place) + full.slice(end)).slice(0, maxlength);
  if (text === entered) return text;
  field.value = text;
  if (caret < entered.length) typing?.setSelectionRange(place, place);
  return text;
}
