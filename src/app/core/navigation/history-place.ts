import type { Location } from '@angular/common';
import type { NavigationStart } from '@angular/router';

/** Position of a page in the browser's history, from the state that the router stores with each page. */
export const placeOf = (state?: unknown): number | undefined =>
  (state as { ɵrouterPageId?: number } | null | undefined)?.ɵrouterPageId;

export const currentPlace = (location: Location): number | undefined => placeOf(location.getState());

/**
 * Position in the browser's history to which the user has gone back or forward. Don't use the id of the
 * navigation: after a reload, these ids start again from 1.
 */
export const restoredPlace = ({ restoredState }: NavigationStart): number | undefined =>
  placeOf(restoredState);

/**
 * Stores the position of the current page in the browser's history. The app compares such positions to know
 * how many pages the user has gone back. The router stores them only for pages that it opens itself, not for
 * pages that open because a link or the user has changed the URL.
 */
export const markPlace = (location: Location, place: number, navigationId: number): void =>
  location.replaceState(location.path(true), '', { navigationId, ɵrouterPageId: place });

/**
 * URLs of the pages before the current one in the browser's history, the oldest first. The browser stores
 * this list with the current page, so that it survives a reload.
 */
export const visitsBelow = (location: Location): string[] =>
  (location.getState() as { below?: string[] } | null)?.below ?? [];

export const keepVisitsBelow = (location: Location, below: string[]): void =>
  location.replaceState(location.path(true), '', { ...(location.getState() as object), below });
