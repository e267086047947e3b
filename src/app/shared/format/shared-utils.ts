/** All utilities under one name; a bundle keeps only those that are used. */
export * as SharedUtils from './utilities';
