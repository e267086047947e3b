import DOMPurify from 'dompurify';

const fields = ['form', 'input', 'textarea', 'select', 'option', 'button'];

/** Takes away whatever could run, load a page, restyle ours or ask for input; inline styles, tables and pictures stay as they are. */
export function removeActiveContent(html: string | null | undefined): string {
  return DOMPurify.sanitize(html ?? '', {
    FORBID_TAGS: ['style', ...fields],
    ADD_ATTR: ['target'],
    FORCE_BODY: true,
  });
}
