import { DestroyRef, computed, inject, signal } from '@angular/core';
import { Observable, Subscription, filter, take } from 'rxjs';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { isLoadingSilently, loadSilently } from '@app/core/http/load-silently';
import { getLogger } from '@app/core/logging/logger';
import { onUserChange } from '@app/core/session/user-state';

const logger = getLogger('LoadedRecord');

/**
 * Loads the record that a page shows, such as an order. `load` requests it again and cancels an earlier
 * request. The page keeps the old record until the new one arrives, or until another user or identity signs
 * in. Must be created in an injection context.
 *
 * If the gateway refuses a request, the page shows the reason in place of the record (`app-loaded-record`). If it
 * shows an old record, that stays, and a toast shows the reason. With `onError`, the page shows the reason itself.
 *
 *     readonly order = new LoadedRecord(() => this.http.getDetail(this.orderId));
 */
export class LoadedRecord<T> {
  private readonly destroyed = inject(DestroyRef);
  private readonly shown = signal<T | undefined>(undefined);
  private readonly failure = signal<unknown>(undefined);
  private readonly running = signal<'silently' | 'for the user' | undefined>(undefined);
  private readonly isFinished = signal(false);
  private request?: Subscription;
  private requestedAt = 0;

  readonly value = this.shown.asReadonly();
  /** The error of the last request, if it failed. */
  readonly error = this.failure.asReadonly();
  /** False while a request is running. */
  readonly complete = computed(() => !this.running());
  /** True while a request is running for which the user waits. Silent requests don't count. */
  readonly isAwaited = computed(() => this.running() === 'for the user');
  /**
   * Whether the page shows a loading sign, the record or an error. Once a record has loaded, the status is
   * "shown", even if a later request fails.
   */
  readonly status = computed<'loading' | 'shown' | 'failed'>(() => {
    if (this.shown() !== undefined && this.shown() !== null) return 'shown';
    // An empty response counts as a failed request.
    return this.failure() || this.isFinished() ? 'failed' : 'loading';
  });

  /** When the record was requested, in milliseconds since 1970. 0 if the last request failed. */
  readonly loadedAt = (): number => this.requestedAt;

  constructor(
    private readonly loadRecord: () => Observable<T>,
    private readonly options: { onError?: (error: unknown) => void } = {},
  ) {
    this.destroyed.onDestroy(() => this.request?.unsubscribe());
    onUserChange(() => this.forget());
  }

  /** Loads the record after the opening animation of the page or modal, which would stutter otherwise. */
  loadOnceOpen(): void {
    const timer = setTimeout(() => this.load(), 300);
    this.destroyed.onDestroy(() => clearTimeout(timer));
  }

  /** Replaces the record with a newer one that the page has received from another request. */
  show(value: T): void {
    this.request?.unsubscribe();
    this.running.set(undefined);
    this.shown.set(value);
  }

  load(): void {
    this.request?.unsubscribe();
    this.requestedAt = Date.now();
    // Within `loadSilently`, the page keeps its record, or its error, until a record arrives. But if this replaces
    // a request for which the user waits, the user must learn of its failure.
    const isSilent = isLoadingSilently() && this.status() !== 'loading' && !this.isAwaited();
    if (!isSilent) {
      this.failure.set(undefined);
      this.isFinished.set(false);
      // An old list without rows would say that there are none, although the user may have just added the first.
      const old = this.shown();
      if (Array.isArray(old) && !old.length) this.shown.set(undefined);
    }
    this.running.set(isSilent ? 'silently' : 'for the user');
    this.request = loadSilently(() => this.send(isSilent), isSilent);
  }

  private send(isSilent: boolean): Subscription {
    return this.loadRecord()
      .pipe(
        take(1),
        filter(value => !isSilent || (value !== undefined && value !== null)),
      )
      .subscribe({
        next: value => {
          this.shown.set(value);
          this.failure.set(undefined);
          this.isFinished.set(true);
        },
        complete: () => this.running.set(undefined),
        error: (error: unknown) => {
          this.running.set(undefined);
          this.requestedAt = 0;
          if (isSilent) return;
          this.failure.set(error);
          if (this.options.onError) this.options.onError(error);
          else BusinessErrorHandler.handleError(error, 'load', logger, this.status() === 'shown');
        },
      });
  }

  /**
   * Removes the record when another user or identity signs in. If the page is still open, it then offers to
   * load the record again.
   */
  private forget(): void {
    this.request?.unsubscribe();
    this.running.set(undefined);
    this.shown.set(undefined);
    this.isFinished.set(true);
  }
}
