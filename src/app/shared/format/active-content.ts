import DOMPurify from 'dompurify';

const fields = ['form', 'input', 'textarea', 'select', 'option', 'button'];

/**
 * Removes scripts, `<style>` elements, embedded pages and form fields from HTML that the gateway sends. Keeps
 * `style` attributes, tables and pictures.
 */
export function removeActiveContent(html: string | null | undefined): string {
  return DOMPurify.sanitize(html ?? '', {
    FORBID_TAGS: ['style', ...fields],
    ADD_ATTR: ['target'],
    FORCE_BODY: true,
  });
}
