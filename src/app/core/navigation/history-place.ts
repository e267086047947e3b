import type { Location } from '@angular/common';
import type { NavigationStart } from '@angular/router';

/** Position of a page in the browser's history, from the state that the router stores with each page. */
export const placeOf = (state?: unknown): number | undefined =>
  (state as { ɵrouterPageId?: number } | null | undefined)?.ɵrouterPageId;

export const currentPlace = (location: Location): number | undefined => placeOf(location.getState());

/**
 * Position of the page to which the user has gone back or forward. The navigation's id wouldn't do: after a
 * reload, the ids start again from 1.
 */
export const restoredPlace = ({ restoredState }: NavigationStart): number | undefined =>
  placeOf(restoredState);

/**
 * Stores the position with the current entry of the browser's history. The entry has no position yet if a
 * link or the user has changed the URL.
 */
export const markPlace = (location: Location, place: number, navigationId: number): void =>
  location.replaceState(location.path(true), '', { navigationId, ɵrouterPageId: place });

/**
 * URLs of the pages before this one in the browser's history, by position. Stored there to survive a reload.
 */
export const visitsBelow = (location: Location): string[] =>
  (location.getState() as { below?: string[] } | null)?.below ?? [];

export const keepVisitsBelow = (location: Location, below: string[]): void =>
  location.replaceState(location.path(true), '', { ...(location.getState() as object), below });
