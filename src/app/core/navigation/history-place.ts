import type { Location } from '@angular/common';
import type { NavigationStart } from '@angular/router';

/** Position of an entry in the browser's history. The router stores it to undo refused steps. */
export const placeOf = (state?: unknown): number | undefined =>
  (state as { ɵrouterPageId?: number } | null | undefined)?.ɵrouterPageId;

export const currentPlace = (location: Location): number | undefined => placeOf(location.getState());

/** Position of the entry that the browser went to. Unlike the navigation id, it is unique after a reload. */
export const restoredPlace = ({ restoredState }: NavigationStart): number | undefined =>
  placeOf(restoredState);

/** Adds the position to an entry that lacks it, because a link or the user changed the URL. */
export const markPlace = (location: Location, place: number, navigationId: number): void =>
  location.replaceState(location.path(true), '', { navigationId, ɵrouterPageId: place });

/**
 * URLs of the pages before this one in the browser's history, by position. Stored there to survive a reload.
 */
export const visitsBelow = (location: Location): string[] =>
  (location.getState() as { below?: string[] } | null)?.below ?? [];

export const keepVisitsBelow = (location: Location, below: string[]): void =>
  location.replaceState(location.path(true), '', { ...(location.getState() as object), below });
