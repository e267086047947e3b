import { inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { map } from 'rxjs';
import { RouterService } from './router.service';

/**
 * The record that the page below has handed over. It lives in memory only: a page that was opened by its address
 * alone goes back to where the record can be had.
 */
export function injectRecordParam<T extends object>(name: string) {
  const router = inject(RouterService);
  const { snapshot, queryParams } = inject(ActivatedRoute);
  const read = (value: unknown) => (typeof value === 'object' && value ? (value as T) : undefined);
  if (!read(snapshot.queryParams[name])) void router.back(true);
  return toSignal(queryParams.pipe(map(params => read(params[name]))));
}
