/** All utilities in one object; a bundle keeps only those that are used. */
export * as SharedUtils from './utilities';
