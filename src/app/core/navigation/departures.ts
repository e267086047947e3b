import { inject } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { type Observable, filter } from 'rxjs';

/** Emits when the user goes elsewhere: what is still on its way then must not lead away from there. */
export const injectDepartures = (): Observable<unknown> =>
  inject(Router).events.pipe(filter(event => event instanceof NavigationStart));
