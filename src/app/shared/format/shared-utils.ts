// The app doesn't use this file, but code outside this repository may import it.

/** All utility functions as one object. */
export * as SharedUtils from './utilities';
