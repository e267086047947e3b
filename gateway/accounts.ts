/** Printed at the start, for people who try the app. */
export const demoAccounts = '';
