import { effect, untracked } from '@angular/core';
import { injectIsHere } from '@app/core/navigation/watch-place';
import { injectToday } from '@app/shared/format/dates/inject-today';
import { firstNight } from './search-params';

/** For what a page left open over night has to look at when it shows again. Needs `inject`. */
export function onShownAgain(refresh: () => void): void {
  const [isHere, night] = [injectIsHere(), injectToday(firstNight)];
  effect(() => {
    if (night() && isHere()) untracked(refresh);
  });
}
