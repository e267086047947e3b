/** All utility functions as one object. Unused ones are not included in the app's bundle. */
export * as SharedUtils from './utilities';
