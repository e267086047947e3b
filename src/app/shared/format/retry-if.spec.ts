/*
 * Checks that `retryIf` drops values that aren't final and doesn't retry real errors. Both sources
 * are synchronous, so the results can be checked right after subscribing.
 */
import { defer, of, throwError, toArray } from 'rxjs';
import { retryIf } from './retry-if';

it('subscribes again until the value is final, and passes errors on', () => {
  let calls = 0;
  const seen: unknown[] = [];
  // Each subscription counts up, so the source gives 1, 2 and then 3, and only 3 passes.
  const source = defer(() => of(++calls));
  source
    .pipe(
      retryIf(status => status < 3),
      toArray(),
    )
    .subscribe(values => seen.push(values));
  expect(seen).toEqual([[3]]);

  const failure = new Error('offline');
  throwError(() => failure)
    .pipe(retryIf(() => true))
    .subscribe({ error: error => seen.push(error) });
  expect(seen[1]).toBe(failure);
});
