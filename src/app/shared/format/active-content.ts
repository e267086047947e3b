import DOMPurify from 'dompurify';

const fields = ['form', 'input', 'textarea', 'select', 'option', 'button'];

/**
 * Removes everything that could run a script, load a page, change the app's styles or ask for input. Inline
 * styles, tables and pictures stay.
 */
export function removeActiveContent(html: string | null | undefined): string {
  return DOMPurify.sanitize(html ?? '', {
    FORBID_TAGS: ['style', ...fields],
    ADD_ATTR: ['target'],
    FORCE_BODY: true,
  });
}
