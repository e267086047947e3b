/**
 * Name of the test server that the app uses, or empty for the live gateway. Builds with "staging" replace
 * this file by `server-name.staging.ts`.
 */
export const serverName: string = '';
