import { type Observable, concatMap, defaultIfEmpty, defer, take } from 'rxjs';
import type { LoadingService } from '@app/core/feedback/loading.service';

/** Covers the page until the question has its answer; a question that is given up counts as a "no". */
export const covered = (loading: LoadingService, question$: Observable<boolean>): Observable<boolean> =>
  defer(() => loading.show({ message: '正在检查参数...' })).pipe(
    concatMap(() => question$.pipe(take(1), defaultIfEmpty(false))),
    concatMap(async answer => {
      await loading.dismiss();
      return answer;
    }),
  );
