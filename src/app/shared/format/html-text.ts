import DOMPurify from 'dompurify';

/** Takes away whatever could run or load a page; styles, tables and pictures stay as they are. */
export function removeActiveContent(html: string | null | undefined): string {
  return DOMPurify.sanitize(html ?? '', { FORBID_TAGS: ['form'], ADD_ATTR: ['target'], FORCE_BODY: true });
}
