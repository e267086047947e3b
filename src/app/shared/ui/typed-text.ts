/** Keyboards lose what they are still composing when somebody interferes, and Chinese ones put blanks into it. */
const isComposing = (event: Event): boolean => {
  const typing: Event = event instanceof CustomEvent ? event.detail?.event : event;
  return typing instanceof InputEvent && typing.isComposing;
};

/**
 * Cleans what was typed or pasted into a field, the browser's own or the framework's, and yields its text. Called on
 * each input, and on `compositionend`. A number is cleaned before it is cut to its length, so the browser gets no
 * `maxlength` for it.
 */
export function cleanTyped(event: Event, clean: (text: string) => string, maxlength = Infinity): string {
  const field = event.currentTarget as HTMLInputElement | HTMLIonInputElement;
  const entered = String(field.value ?? '');
  if (isComposing(event)) return entered;
  const typing = field instanceof HTMLInputElement ? field : field.querySelector('input');
  const caret = typing?.selectionStart ?? entered.length;
  const full = clean(entered);
  // Who corrects a digit in the middle goes on there, and what follows it stays, also where there is no room for more.
  const end = clean(entered.slice(0, caret)).length;
  const place = Math.max(0, end - Math.max(0, full.length - maxlength));
  const text = (full.slice(0, place) + full.slice(end)).slice(0, maxlength);
  if (text === entered) return text;
  field.value = text;
  if (caret < entered.length) typing?.setSelectionRange(place, place);
  return text;
}
