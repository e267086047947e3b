/** Marks the second attempt to open a page whose code did not load. Leave guards don't ask the user again. */
export const secondTry = 'secondTry';
