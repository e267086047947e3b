import { inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { map } from 'rxjs';
import { RouterService } from './router.service';

/**
 * Returns the record that the previous page has passed to this one. After a reload the record is gone, and
 * the parent page opens.
 */
export function injectRecordParam<T extends object>(name: string) {
  const router = inject(RouterService);
  const { snapshot, queryParams } = inject(ActivatedRoute);
  const read = (value: unknown) => (typeof value === 'object' && value ? (value as T) : undefined);
  if (!read(snapshot.queryParams[name])) void router.back(true);
  return toSignal(queryParams.pipe(map(params => read(params[name]))));
}
