/** Hides a document number except for the last four characters, by which users recognise the document. */
export const maskDocNo = (docNo: string | null | undefined): string =>
  docNo ? `****${docNo.slice(-4)}` : '';

/** Masks the document numbers in a text that holds JSON, also JSON inside JSON. */
export const maskDocNosIn = (text: string): string =>
  text.replace(/(docNo\\*":\s*\\*")([^"\\]*)/gi, (_, name: string, value: string) => name + maskDocNo(value));
