/** For query parameters: after a reload the address holds text, so `false` arrives as "false". */
export const isTrue = (value: unknown): boolean => String(value) === 'true';
