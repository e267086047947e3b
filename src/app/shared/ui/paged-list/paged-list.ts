import { DestroyRef, computed, inject, signal } from '@angular/core';
import { Observable, Subscription, take } from 'rxjs';

export interface PageRequest<Cursor> {
  /** The text that the user searches for; empty for the whole list. */
  keyword: string;
  /** `next` of the page before; absent for the first page. */
  after?: Cursor;
}

export interface LoadedPage<Row, Cursor> {
  /** The rows to show, without those that the screen hides. */
  rows: readonly Row[];
  /** Where the next page starts; absent after the last one. */
  next?: Cursor;
}

export interface PagedListOptions {
  onError?: (error: unknown) => void;
  /** How many rows fill a screen. A shorter list can't be scrolled, so its next page loads at once. */
  enough?: number;
}

/** `next` for lists whose pages are numbered from 1. */
export function nextPageNumber(
  answer: { page?: number; totalPage?: number } | null | undefined,
): number | undefined {
  const { page, totalPage } = answer ?? {};
  return page && totalPage && page < totalPage ? page + 1 : undefined;
}

/** The rows of a page that was requested by its number, and the number of the next page. */
export function numberedPage<Row>(
  page: number,
  answer: { content?: readonly Row[] | null; totalPage?: number } | null | undefined,
): LoadedPage<Row, number> {
  return { rows: answer?.content ?? [], next: nextPageNumber({ page, totalPage: answer?.totalPage }) };
}

/**
 * A list that loads page by page and can be searched. One request runs at a time: a new search or refresh
 * cancels it, so a late response can't change the new list. Needs `inject`.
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
  private readonly failure = signal<unknown>(undefined);
  private readonly failedFurther = signal(false);
  private request?: Subscription;
  /** The user has reached the end of the rows during a refresh and waits for the next page. */
  private isMoreWanted = false;
  private isRefreshing = false;

  readonly rows = this.shown.asReadonly();
  readonly keyword = this.searched.asReadonly();
  /** Why the last request failed. */
  readonly error = this.failure.asReadonly();
  /** Nothing has been requested yet, or the list was cleared. */
  readonly isNew = computed(() => this.state() === 'new');
  /** A page after the first one failed to load; `loadMore` requests it again. */
  readonly hasFailedFurther = computed(() => this.state() === 'failed' && this.failedFurther());
  /** Whether no request is running. */
  readonly complete = computed(() => this.state() !== 'loading');
  readonly hasMore = computed(() => this.state() === 'new' || this.next() !== undefined);
  /** What to show: the rows, once there are any, even if a later request fails. */
  readonly status = computed<'loading' | 'rows' | 'empty' | 'failed'>(() => {
    if (this.shown().length) return 'rows';
    if (this.state() === 'failed') return 'failed';
    return this.state() === 'loaded' ? 'empty' : 'loading';
  });

  constructor(
    private readonly load: (request: PageRequest<Cursor>) => Observable<LoadedPage<Row, Cursor>>,
    private readonly options: PagedListOptions = {},
  ) {
    inject(DestroyRef).onDestroy(() => this.request?.unsubscribe());
  }

  /** Clears the list and loads what the keyword finds, unless that is already shown or loading. */
  search(keyword = ''): void {
    const isKnown = this.status() === 'rows' || this.state() === 'loading' || this.state() === 'loaded';
    if (isKnown && keyword === this.searched()) return;
    this.searched.set(keyword);
    this.shown.set([]);
    this.fetch([]);
  }

  /** Loads the first page again; the rows stay until the response replaces them. */
  refresh(): void {
    this.fetch([]);
  }

  loadMore(): void {
    // The first page failed, so the rows are still those from before that request.
    if (this.state() === 'failed' && !this.failedFurther()) this.refresh();
    else if (this.complete() && this.hasMore()) this.fetch(this.shown(), this.next());
    else if (!this.complete() && this.isRefreshing) this.isMoreWanted = true;
  }

  /** Cancels the running request and clears the list. */
  clear(): void {
    this.request?.unsubscribe();
    this.searched.set('');
    this.shown.set([]);
    this.next.set(undefined);
    this.state.set('new');
  }

  /** Changes rows in place, after one was edited, added or removed. */
  update(change: (rows: readonly Row[]) => readonly Row[]): void {
    this.shown.update(change);
  }

  private fetch(before: readonly Row[], after?: Cursor): void {
    this.request?.unsubscribe();
    const isRefreshing = !before.length && !!this.shown().length;
    // A user who waited for the next page is still at the end of the list, and won't pull again.
    this.isMoreWanted = isRefreshing && !this.complete() && (this.isMoreWanted || !this.isRefreshing);
    this.isRefreshing = isRefreshing;
    this.state.set('loading');
    this.failure.set(undefined);
    // A source that emits at once would otherwise end before `this.request` is set.
    const request = (this.request = new Subscription());
    request.add(
      this.load({ keyword: this.searched(), after })
        .pipe(take(1))
        .subscribe({
          next: page => this.add(before, page),
          error: (error: unknown) => {
            this.failure.set(error);
            this.failedFurther.set(after !== undefined);
            this.state.set('failed');
            this.options.onError?.(error);
          },
        }),
    );
  }

  private add(before: readonly Row[], { rows, next }: LoadedPage<Row, Cursor>): void {
    // Rows that were edited or removed while the page was loading keep their change.
    const all = before.length ? [...this.shown(), ...rows] : rows;
    this.shown.set(all);
    this.next.set(next);
    const isShort = all.length < (this.options.enough ?? 8) || !rows.length;
    if ((isShort || this.isMoreWanted) && next !== undefined) this.fetch(all, next);
    else this.state.set('loaded');
  }
}
