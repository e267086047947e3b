import { DestroyRef, computed, inject, signal } from '@angular/core';
import { Observable, Subscription, of, switchMap, take } from 'rxjs';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { isLoadingSilently, loadSilently } from '@app/core/http/load-silently';
import { getLogger } from '@app/core/logging/logger';

const logger = getLogger('PagedList');

export interface PageRequest<Cursor> {
  /** The user's search text. Empty if the user isn't searching. */
  keyword: string;
  /** Which page to load: the `next` of the page before it. Absent for the first page. */
  after?: Cursor;
}

export interface LoadedPage<Row, Cursor> {
  /** The rows to show. Rows that the user must not see are already removed. */
  rows: readonly Row[];
  /** Identifies the next page for `load`. Absent after the last page. */
  next?: Cursor;
}

/** Returns the number of the next page, or undefined after the last page. */
export function nextPageNumber(
  answer: { page?: number; totalPage?: number } | null | undefined,
): number | undefined {
  const { page, totalPage } = answer ?? {};
  return page && totalPage && page < totalPage ? page + 1 : undefined;
}

/** Converts the gateway's response for a numbered page to a `LoadedPage`. */
export function numberedPage<Row>(
  page: number,
  answer: { content?: readonly Row[] | null; totalPage?: number } | null | undefined,
): LoadedPage<Row, number> {
  return { rows: answer?.content ?? [], next: nextPageNumber({ page, totalPage: answer?.totalPage }) };
}

/**
 * A searchable list that is loaded page by page. A new search or refresh cancels the running request, so that
 * a late response can't change the new list. Must be created in an injection context.
 *
 * If the gateway refuses a request, the page shows the reason in place of the rows. If there are rows, they stay,
 * and a toast shows the reason.
 *
 *     readonly list = new PagedList<Project>(({ keyword, after }) =>
 *       this.http.getPage({ nameLike: keyword, pageNumber: after ?? 1 }).pipe(
 *         map(answer => ({ rows: answer.content ?? [], next: nextPageNumber(answer) }))));
 */
export class PagedList<Row, Cursor = number> {
  private readonly state = signal<'new' | 'loading' | 'loaded' | 'failed'>('new');
  private readonly shown = signal<readonly Row[]>([]);
  private readonly next = signal<Cursor | undefined>(undefined);
  private readonly searched = signal('');
  private readonly keywordOfRows = signal('');
  private readonly failure = signal<unknown>(undefined);
  private readonly failedFurther = signal(false);
  private request?: Subscription;
  /**
   * Whether the user is at the end of the list while it is refreshed. The next page is then loaded after the
   * refresh.
   */
  private isNextPageWanted = false;
  private isRefreshing = false;
  /** True while the list loads again within `loadSilently`. Its state stays as it was. */
  private isRefreshingSilently = false;
  private requestedAt = 0;

  readonly rows = this.shown.asReadonly();
  readonly keyword = this.searched.asReadonly();
  /** The keyword of the rows. While a search is running, the rows may still be those of the keyword before. */
  readonly shownKeyword = this.keywordOfRows.asReadonly();
  /** The error of the last request, if it failed. */
  readonly error = this.failure.asReadonly();
  /** True before the first search and after `clear`. */
  readonly isNew = computed(() => this.state() === 'new');
  /** True if the first page has loaded but a later one failed. `loadMore` then requests that page again. */
  readonly hasFailedFurther = computed(() => this.state() === 'failed' && this.failedFurther());
  /** False while a request is running. */
  readonly complete = computed(() => this.state() !== 'loading');
  readonly hasMore = computed(() => this.state() === 'new' || this.next() !== undefined);
  /** The state that the page shows. If there are rows, it is "rows", even if a later request fails. */
  readonly status = computed<'loading' | 'rows' | 'empty' | 'failed'>(() => {
    if (this.shown().length) return 'rows';
    if (this.state() === 'failed') return 'failed';
    return this.state() === 'loaded' ? 'empty' : 'loading';
  });

  /** When the first page was requested, in milliseconds since 1970. 0 if that failed. */
  readonly loadedAt = (): number => this.requestedAt;

  constructor(private readonly load: (request: PageRequest<Cursor>) => Observable<LoadedPage<Row, Cursor>>) {
    inject(DestroyRef).onDestroy(() => this.request?.unsubscribe());
  }

  /** Loads the list for a keyword. Does nothing if that list is already loaded or loading. */
  search(keyword = ''): void {
    const isKnown = this.status() === 'rows' || this.state() === 'loading' || this.state() === 'loaded';
    if (isKnown && keyword === this.searched()) return;
    this.searched.set(keyword);
    this.shown.set([]);
    this.fetch([]);
  }

  /**
   * Loads the first page again, or the first page for another keyword. The old rows stay visible until the response
   * arrives.
   */
  refresh(keyword = this.searched()): void {
    this.searched.set(keyword);
    if (isLoadingSilently() && this.complete() && !this.isNew()) this.refreshSilently();
    // The user waits for the running request. If this one replaces it, the user must learn of its failure.
    else loadSilently(() => this.fetch([]), false);
  }

  loadMore(): void {
    if (this.isRefreshingSilently) {
      this.isNextPageWanted = true;
      return;
    }
    // A refresh failed, so the old rows are still shown. Retry the refresh instead of loading the next page.
    if (this.state() === 'failed' && !this.failedFurther()) this.refresh();
    else if (this.complete() && this.hasMore()) this.fetch(this.shown(), this.next());
    else if (!this.complete() && this.isRefreshing) this.isNextPageWanted = true;
  }

  clear(): void {
    this.request?.unsubscribe();
    this.isRefreshingSilently = false;
    this.searched.set('');
    this.shown.set([]);
    this.next.set(undefined);
    this.state.set('new');
  }

  /** Changes the loaded rows after a row was edited, added or deleted. */
  update(change: (rows: readonly Row[]) => readonly Row[]): void {
    this.shown.update(change);
  }

  /**
   * Cancels the running request. Returns the subscription for the next one: `load` may emit synchronously, so
   * `this.request` must be set before subscribing.
   */
  private startRequest(after?: Cursor): Subscription {
    this.request?.unsubscribe();
    this.isRefreshingSilently = false;
    if (after === undefined) this.requestedAt = Date.now();
    return (this.request = new Subscription());
  }

  /**
   * Loads as many rows as the list shows, so that the user keeps the position. The list stays as it is until
   * all have arrived, also if that fails.
   */
  private refreshSilently(): void {
    const wanted = this.shown().length || 1;
    const loadFrom = (before: readonly Row[], after?: Cursor): Observable<LoadedPage<Row, Cursor>> =>
      this.load({ keyword: this.searched(), after }).pipe(
        take(1),
        switchMap(({ rows, next }) => {
          const all = [...before, ...rows];
          return all.length < wanted && next !== undefined ? loadFrom(all, next) : of({ rows: all, next });
        }),
      );
    // The user may have reached the end during a silent refresh that this one replaces.
    this.isNextPageWanted &&= this.isRefreshingSilently;
    const request = this.startRequest();
    this.isRefreshingSilently = true;
    request.add(
      loadFrom([]).subscribe({
        next: page => {
          this.isRefreshingSilently = false;
          this.failure.set(undefined);
          this.add([], page);
        },
        error: () => {
          this.isRefreshingSilently = false;
          this.requestedAt = 0;
          if (this.isNextPageWanted) this.loadMore();
        },
      }),
    );
  }

  private fetch(before: readonly Row[], after?: Cursor): void {
    const request = this.startRequest(after);
    const isRefreshing = !before.length && !!this.shown().length;
    // The user can refresh the list while its next page is loading. The refresh cancels that request, so
    // remember here to load the next page after the refresh.
    this.isNextPageWanted = isRefreshing && !this.complete() && (this.isNextPageWanted || !this.isRefreshing);
    this.isRefreshing = isRefreshing;
    this.state.set('loading');
    this.failure.set(undefined);
    request.add(
      this.load({ keyword: this.searched(), after })
        .pipe(take(1))
        .subscribe({
          next: page => this.add(before, page),
          error: (error: unknown) => {
            if (after === undefined) this.requestedAt = 0;
            // Rows of the keyword before would look like results.
            if (this.shownKeyword() !== this.searched()) this.shown.set([]);
            this.failure.set(error);
            this.failedFurther.set(after !== undefined);
            this.state.set('failed');
            BusinessErrorHandler.handleError(error, 'load', logger, this.status() === 'rows');
          },
        }),
    );
  }

  private add(before: readonly Row[], { rows, next }: LoadedPage<Row, Cursor>): void {
    // `before` contains the rows at the time of the request. Since then, the user may have edited or deleted
    // some of them. So add the new rows to those that the list has now.
    const all = before.length ? [...this.shown(), ...rows] : rows;
    this.shown.set(all);
    this.keywordOfRows.set(this.searched());
    this.next.set(next);
    // If the user must not see any row of a page, the next page follows at once.
    if ((!rows.length || this.isNextPageWanted) && next !== undefined) this.fetch(all, next);
    else this.state.set('loaded');
  }
}
