/** Customer service, for whenever the gateway has not told the number of the user's own line. */
export const builtInServiceNumber = '400-820-6600';
