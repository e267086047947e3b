import { Injectable, type Signal, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { fromEvent, map } from 'rxjs';
import { chineseToday } from './timestamp-of';

/** A signal source that changes when the user returns to the app or opens another page. */
@Injectable({ providedIn: 'root' })
class Looks {
  private readonly navigation = inject(Router).currentNavigation;
  private readonly woken = toSignal(fromEvent(document, 'visibilitychange').pipe(map(() => Date.now())));

  follow(): void {
    this.navigation();
    this.woken();
  }
}

/** The current day. It is read again when the user returns to the app, perhaps the next morning. */
export function injectToday(today = chineseToday): Signal<string> {
  const looks = inject(Looks);
  return computed(() => {
    looks.follow();
    return today();
  });
}
