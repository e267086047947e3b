import { escapeHtml } from '@app/core/feedback/escape-html';

/**
 * Returns the text as HTML, with the first occurrence of the keyword in colour. HTML in the text itself is
 * escaped.
 */
export function highlightKeyword(
  text: string,
  keyword: string,
  color: string,
  caseSensitive: boolean,
): string {
  const literal = keyword.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
  const place = new RegExp(literal, caseSensitive ? '' : 'i').exec(text);
  if (!place) return escapeHtml(text);
  const [before, after] = [text.slice(0, place.index), text.slice(place.index + place[0].length)];
  const span = `<span style="color: var(--ion-color-${escapeHtml(color)})">${escapeHtml(keyword)}</span>`;
  return escapeHtml(before) + span + escapeHtml(after);
}
