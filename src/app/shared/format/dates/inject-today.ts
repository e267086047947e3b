import { Injectable, type Signal, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { fromEvent, map, merge } from 'rxjs';
import { chineseToday } from './timestamp-of';

/**
 * Keeps signals up to date whose value depends on the time. A computed signal that calls `follow` is
 * calculated again when the user returns to the app or opens another page.
 */
@Injectable({ providedIn: 'root' })
class Looks {
  private readonly navigation = inject(Router).currentNavigation;
  private readonly woken = toSignal(
    merge(fromEvent(document, 'visibilitychange'), fromEvent(window, 'focus')).pipe(map(() => Date.now())),
  );

  follow(): void {
    this.navigation();
    this.woken();
  }
}

/**
 * A signal with the current day. It is updated when the user returns to the app or opens another page, since
 * the day may have changed.
 */
export function injectToday(today = chineseToday): Signal<string> {
  const looks = inject(Looks);
  return computed(() => {
    looks.follow();
    return today();
  });
}
