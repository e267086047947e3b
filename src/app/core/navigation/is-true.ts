/** A page may pass `false` as a query parameter. After a reload it arrives as the text "false". */
export const isTrue = (value: unknown): boolean => String(value) === 'true';
