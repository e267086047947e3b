import DOMPurify from 'dompurify';

const fields = ['form', 'input', 'textarea', 'select', 'option', 'button'];

/**
 * Removes scripts, styles, embedded pages and form fields from HTML of the gateway. Inline styles, tables and
 * pictures are kept.
 */
export function removeActiveContent(html: string | null | undefined): string {
  return DOMPurify.sanitize(html ?? '', {
    FORBID_TAGS: ['style', ...fields],
    ADD_ATTR: ['target'],
    FORCE_BODY: true,
  });
}
