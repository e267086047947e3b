import { Injectable, type Signal, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { fromEvent, map } from 'rxjs';
import { chineseToday } from './timestamp-of';

/** Tells when the user comes back to the app or goes to another page. */
@Injectable({ providedIn: 'root' })
class Looks {
  private readonly navigation = inject(Router).currentNavigation;
  private readonly woken = toSignal(fromEvent(document, 'visibilitychange').pipe(map(() => Date.now())));

  follow(): void {
    this.navigation();
    this.woken();
  }
}

/** Looked at anew when the user comes back, perhaps on the next morning. */
export function injectToday(today = chineseToday): Signal<string> {
  const looks = inject(Looks);
  return computed(() => {
    looks.follow();
    return today();
  });
}
