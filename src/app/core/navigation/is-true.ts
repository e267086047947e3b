/** Of a query parameter: a page that opens from its address alone, as after a reload, finds "false" in place of false. */
export const isTrue = (value: unknown): boolean => String(value) === 'true';
