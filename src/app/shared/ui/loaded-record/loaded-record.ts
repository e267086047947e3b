import { DestroyRef, computed, inject, signal } from '@angular/core';
import { Observable, Subscription, take } from 'rxjs';
import { onUserChange } from '@app/core/session/user-state';

/**
 * The one record that a page shows, such as an order. Each `load` sends a new request and cancels the one
 * before. The record stays until the response replaces it, or until the user or identity changes. Needs
 * `inject`.
 *
 *     readonly order = new LoadedRecord(() => this.http.getDetail(this.orderId));
 */
export class LoadedRecord<T> {
  private readonly destroyed = inject(DestroyRef);
  private readonly shown = signal<T | undefined>(undefined);
  private readonly failure = signal<unknown>(undefined);
  private readonly running = signal(false);
  private readonly answered = signal(false);
  private request?: Subscription;

  readonly value = this.shown.asReadonly();
  /** Why the last request failed. */
  readonly error = this.failure.asReadonly();
  /** Whether no request is running. */
  readonly complete = computed(() => !this.running());
  /** What to show: the record, once there is one, even if a later request fails. */
  readonly status = computed<'loading' | 'shown' | 'failed'>(() => {
    if (this.shown() !== undefined && this.shown() !== null) return 'shown';
    // A response without a record counts as a failure.
    return this.failure() || this.answered() ? 'failed' : 'loading';
  });

  constructor(
    private readonly ask: () => Observable<T>,
    private readonly options: { onError?: (error: unknown) => void } = {},
  ) {
    this.destroyed.onDestroy(() => this.request?.unsubscribe());
    onUserChange(() => this.forget());
  }

  /** Loads once the page or window has slid in. */
  loadOnceOpen(): void {
    const timer = setTimeout(() => this.load(), 300);
    this.destroyed.onDestroy(() => clearTimeout(timer));
  }

  /** Shows a newer record that the page has got in another way. */
  show(value: T): void {
    this.request?.unsubscribe();
    this.running.set(false);
    this.shown.set(value);
  }

  load(): void {
    this.request?.unsubscribe();
    this.failure.set(undefined);
    this.answered.set(false);
    this.running.set(true);
    this.request = this.ask()
      .pipe(take(1))
      .subscribe({
        next: value => {
          this.shown.set(value);
          this.answered.set(true);
        },
        complete: () => this.running.set(false),
        error: (error: unknown) => {
          this.running.set(false);
          this.failure.set(error);
          this.options.onError?.(error);
        },
      });
  }

  /** The browser's history may lead back to the page, which offers a retry unless it loads by itself. */
  private forget(): void {
    this.request?.unsubscribe();
    this.running.set(false);
    this.shown.set(undefined);
    this.answered.set(true);
  }
}
