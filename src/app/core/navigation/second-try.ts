/**
 * Marks the second attempt to open a page whose code did not load: the user has already confirmed leaving.
 */
export const secondTry = 'secondTry';
