/** The test server that the build talks to; none: the live gateway. The build configuration "staging" names one. */
export const serverName: string = '';
