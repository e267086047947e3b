/**
 * Not empty, so `isOnline` is false and phone builds call "staging-gateway".
 */
export const serverName: string = 'staging';
