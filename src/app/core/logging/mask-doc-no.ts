/** Leaves the last four characters, by which support can still tell two documents apart. */
export const maskDocNo = (value: string): string => value.replace(/.(?=.{4})/g, '*');

/** Masks the document numbers in a text that holds JSON, also JSON inside JSON. */
export const maskDocNosIn = (text: string): string =>
  text.replace(/(docNo\\*":\s*\\*")([^"\\]*)/gi, (_, name: string, value: string) => name + maskDocNo(value));
