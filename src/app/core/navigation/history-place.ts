import type { Location } from '@angular/common';
import type { NavigationStart } from '@angular/router';

/** Where in the browser's history an entry stands. The router counts that to bring back refused steps. */
export const placeOf = (state?: unknown): number | undefined =>
  (state as { ɵrouterPageId?: number } | null | undefined)?.ɵrouterPageId;

export const currentPlace = (location: Location): number | undefined => placeOf(location.getState());

/** The entry that the browser itself went to. Unlike its navigation's number, it stays unique after a reload. */
export const restoredPlace = ({ restoredState }: NavigationStart): number | undefined =>
  placeOf(restoredState);

/** An entry that came with a changed address, such as a link, lacks its place. */
export const markPlace = (location: Location, place: number, navigationId: number): void =>
  location.replaceState(location.path(true), '', { navigationId, ɵrouterPageId: place });

/** The addresses below an entry, by their places. The entry keeps them through a reload. */
export const visitsBelow = (location: Location): string[] =>
  (location.getState() as { below?: string[] } | null)?.below ?? [];

export const keepVisitsBelow = (location: Location, below: string[]): void =>
  location.replaceState(location.path(true), '', { ...(location.getState() as object), below });
