/**
 * Tells the sections of the home page to load their data again. "silent": the app does so by itself, so a
 * failure must show no error.
 */
export type HomeRefresh = boolean | 'silent';
