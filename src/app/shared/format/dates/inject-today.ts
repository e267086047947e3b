import { type Signal, computed } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { fromEvent, map } from 'rxjs';
import { chineseToday } from './moment-of';

/** Looked at anew when the user comes back, perhaps on the next morning. */
export function injectToday(today = chineseToday): Signal<string> {
  const woken = toSignal(fromEvent(document, 'visibilitychange').pipe(map(() => Date.now())));
  return computed(() => {
    woken();
    return today();
  });
}
