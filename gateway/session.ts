import { part } from './world.ts';
import type { World } from './world.ts';

/** Employee token to employee id, for every identity in use. */
export const employeeTokens = part(() => new Map<string, string>());

export const isKnownToken = (world: World, token: string): boolean => employeeTokens(world).has(token);
