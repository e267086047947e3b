/** Name of the test server; empty for the live gateway. The build configuration "staging" sets one. */
export const serverName: string = '';
