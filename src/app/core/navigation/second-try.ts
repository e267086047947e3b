/**
 * Marks a navigation that tries again to open a page whose code did not load. The user has already agreed to
 * leave the current page, so its leave guard doesn't ask again.
 */
export const secondTry = 'secondTry';
