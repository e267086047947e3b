/** Marks the second attempt to open a page whose code did not load: leaving was confirmed before. */
export const secondTry = 'secondTry';
