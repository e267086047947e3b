import { Injectable } from '@angular/core';
import type { Data, PreloadingStrategy, Route } from '@angular/router';
import { EMPTY, Observable, catchError } from 'rxjs';

/** Marks a page that most users open next: its code comes while they still look at the page before. */
export const comesNext: Data = { comesNext: true };

@Injectable({ providedIn: 'root' })
export class PreloadNextPages implements PreloadingStrategy {
  preload({ data }: Route, load: () => Observable<unknown>): Observable<unknown> {
    // What does not arrive is asked for again when its page opens.
    return data?.['comesNext'] ? load().pipe(catchError(() => EMPTY)) : EMPTY;
  }
}
