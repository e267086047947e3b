import { computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import {
  EMPTY,
  type Observable,
  filter,
  firstValueFrom,
  interval,
  map,
  of,
  switchMap,
  take,
  takeWhile,
  tap,
} from 'rxjs';
import { RefreshService } from '@app/core/common/refresh.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { loadSilently } from '@app/core/http/load-silently';
import { getLogger } from '@app/core/logging/logger';
import { defaultLifetimeMs, reloadOnReturn } from '@app/core/navigation/reload-on-return';
import { RouterService } from '@app/core/navigation/router.service';
import { isSameId } from '@app/core/navigation/same-id';
import { injectIsPageActive } from '@app/core/navigation/page-watch';
import { takeUntilUserChange } from '@app/core/session/user-state';
import { InvoiceService } from '@app/invoice/invoice.service';
import type { OrderInvoice } from '@app/invoice/records';
import { type PaymentState, isSettled } from '@app/payment/pay-result';
import { PerhapsPaidOrders } from '@app/payment/perhaps-paid-orders';
import { OneAtATime } from '@app/shared/format/one-at-a-time';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { UnconfirmedOrdersService } from './unconfirmed-orders.service';

/** The parts of an order's detail page that differ between the products. */
export interface OrderRules<Order, Cancelled = unknown> {
  getOrder: (orderId: string, options?: RequestOptions) => Observable<Order>;
  statusOf: (order: Order) => string | undefined;
  /** Returns the fields that show whether the order is paid. */
  payableOf: (order: Order) => PaymentState;
  /**
   * For orders that can be paid only later: whether the seats are still being booked, or staff check the passengers
   * first. The page then loads the order again until it can be paid.
   */
  isBeingPlaced?: (order: Order) => boolean;
  cancelOrder: (orderId: string) => Observable<Cancelled>;
  /** Text of the overlay while the order is being cancelled. */
  cancelText?: string;
  modifyInvoice?: (invoice: OrderInvoice & { orderId: string }) => Observable<unknown>;
  /** Shows the reason if the order didn't load. By default the page does, in place of the order. */
  showLoadError?: (error: unknown) => void;
}

/** How often the page loads an order that can't be paid yet, and how many times at most: for five minutes. */
const loadNewEveryMs = 20_000;
const maxLoadsOfNew = 15;

/**
 * State of an order's detail page: loads the order, cancels it and changes its invoice. Must be created in an
 * injection context.
 */
export class OrderPageState<Order, Cancelled = unknown> {
  private readonly logger = getLogger('OrderPageState');
  private readonly router = inject(RouterService);
  protected readonly toast = inject(ToastService);
  protected readonly refresh = inject(RefreshService);
  protected readonly loading = inject(LoadingService);
  protected readonly unconfirmedOrders = inject(UnconfirmedOrdersService);
  readonly orderId = inject(ActivatedRoute).snapshot.paramMap.get('orderId') ?? '';

  readonly record: LoadedRecord<Order>;
  private readonly isBeingPlaced = computed(() => {
    const order = this.record.value();
    return !!order && !!this.rules.isBeingPlaced?.(order) && !this.rules.payableOf(order).canBePaid;
  });
  private readonly steps = new OneAtATime();
  protected readonly untilUserChange = takeUntilUserChange();
  /**
   * URL of this page. The same order may be open in two tabs of the tab bar. Only the page from which the
   * user opened the invoice page sends the changed invoice: the invoice page's URL starts with this URL.
   */
  private pageUrl = '';
  readonly isPageActive = injectIsPageActive();
  /** Number of payments, cancellations and invoice changes that are running. */
  protected running = 0;
  /** True from the change of an order, such as a refund, until this page has loaded its order again. */
  private isOutdated = false;
  /** The invoice that the user has just filled in on the invoice page. `didEnter` sends it to the gateway. */
  private invoice?: OrderInvoice;
  private readonly failed = signal<OrderInvoice | undefined>(undefined);
  /** The last invoice that the user filled in, if its request failed. The invoice page opens with it again. */
  readonly failedInvoice = this.failed.asReadonly();

  constructor(private readonly rules: OrderRules<Order, Cancelled>) {
    const loadOrder = () => rules.getOrder(this.orderId).pipe(tap(() => (this.isOutdated = false)));
    this.record = new LoadedRecord(loadOrder, { onError: rules.showLoadError });
    this.refresh
      .getRefresh()
      .pipe(takeUntilDestroyed())
      .subscribe(() => {
        this.isOutdated = true;
        this.loadInFront();
      });
    const status = computed(() => {
      const order = this.record.value();
      return order && rules.statusOf(order);
    });
    toObservable(status)
      .pipe(filter(Boolean))
      .subscribe(value => this.refresh.orderLoaded({ id: this.orderId, status: value }));
    // The order may also load after the user has left, for example by another tab of the tab bar.
    toObservable(this.record.value)
      .pipe(filter(order => !!order && this.isPageActive()))
      .subscribe(order => this.unconfirmedOrders.markKnown(this.orderId, isSettled(rules.payableOf(order!))));
    this.reloadUntilPaid();
    this.reloadUntilPayable();
    reloadOnReturn({
      reload: () => this.record.load(),
      loadedAt: this.record.loadedAt,
      isBusy: () => this.running > 0,
      lifetimeMs: () => (this.isBeingPlaced() ? loadNewEveryMs : defaultLifetimeMs),
    });
    if (!rules.modifyInvoice) return;
    inject(InvoiceService)
      .watchChange()
      .pipe(
        filter(({ orderId }) => isSameId(orderId, this.orderId) && this.isParentOfShownPage()),
        takeUntilDestroyed(),
      )
      .subscribe(invoice => (this.invoice = invoice));
  }

  /**
   * Loads the order. If the user comes back to a paid order that hasn't changed, a failure shows no error: at the
   * station, it would cover the seat number. For an unpaid order, the error keeps the user from paying twice.
   */
  willEnter(): void {
    this.pageUrl = this.router.getCurrentUrl();
    const order = this.record.value();
    const isUpToDate = !!order && isSettled(this.rules.payableOf(order)) && !this.isOutdated;
    loadSilently(() => this.record.load(), isUpToDate);
  }

  /**
   * Called when the animation that opens this page has ended. If the user comes back from the invoice page,
   * sends the invoice that they have filled in there, under a loading overlay. It isn't sent earlier, because
   * during the animation the user could close the overlay with "back" and send the invoice a second time.
   */
  didEnter(): void {
    const { invoice } = this;
    this.invoice = undefined;
    if (invoice) void this.changeInvoice({ ...invoice, orderId: this.orderId });
  }

  willLeave(): void {
    // Close the overlay only if a request of this page is running. Otherwise the overlay belongs to the next
    // page, such as the payment result page.
    if (this.running) void this.loading.dismiss();
  }

  /** Reloads the order unless another page covers this one: `willEnter` then loads it on return. */
  loadInFront(): void {
    if (this.isPageActive()) this.record.load();
  }

  /**
   * Called when the time to pay is over: the gateway then cancels the order. Reloads this page and the order
   * lists.
   */
  timeUp(): void {
    this.refresh.refreshAfterDeadline();
  }

  /**
   * Returns the function that cancels the order when the user has confirmed it. Call this method when the question
   * opens: the user decides about the order that the page shows then. `onCancelled` is called only if the
   * cancellation succeeded and the user is still on the page.
   */
  confirmedCancel(onCancelled?: (answer: Cancelled) => void): () => void {
    const shown = this.record.value();
    return () => void (shown && this.cancel(shown, onCancelled));
  }

  /**
   * Loads the order, and cancels it if it is still as the page has `shown` it. A colleague may have paid it since, and
   * the gateway also cancels paid orders that wait for an authorisation.
   */
  private cancel(shown: Order, onCancelled?: (answer: Cancelled) => void): Promise<void> {
    return this.steps.run(async () => {
      try {
        const { getOrder, cancelOrder, cancelText = '正在提交取消...' } = this.rules;
        const result$ = getOrder(this.orderId).pipe(
          take(1),
          switchMap((order): Observable<{ changed: Order } | { answer: Cancelled }> =>
            this.hasChanged(shown, order)
              ? of({ changed: order })
              : cancelOrder(this.orderId).pipe(map(answer => ({ answer }))),
          ),
          this.untilUserChange(),
        );
        const covered$ = this.loading.cover(cancelText, result$);
        const result = await this.run(() => firstValueFrom(covered$, { defaultValue: undefined }));
        if (result && 'changed' in result) {
          this.record.show(result.changed);
          void this.toast.showToast('订单状态已变化，未提交取消');
          return;
        }
        if (result && this.isPageActive()) onCancelled?.(result.answer);
      } catch (error) {
        BusinessErrorHandler.handleError(error, 'cancelOrder', this.logger);
      }
      // The gateway may have cancelled the order even if the request failed.
      this.refresh.refresh();
    });
  }

  /** Whether the order has another status, or was paid. */
  private hasChanged(shown: Order, loaded: Order): boolean {
    const { statusOf, payableOf } = this.rules;
    const [before, now] = [payableOf(shown), payableOf(loaded)];
    return (
      statusOf(shown) !== statusOf(loaded) ||
      isSettled(before) !== isSettled(now) ||
      // Right after a payment, this may be the only difference.
      (!!before.canBePaid && !now.canBePaid)
    );
  }

  /** Right after a payment, the order still looks unpaid: loads it again until the gateway knows of the payment. */
  private reloadUntilPaid(): void {
    const perhapsPaid = inject(PerhapsPaidOrders);
    toObservable(this.record.value)
      .pipe(
        switchMap(order =>
          (order && !isSettled(this.rules.payableOf(order)) ? interval(3000) : EMPTY).pipe(
            takeWhile(() => perhapsPaid.isJustPaid(this.orderId)),
          ),
        ),
        filter(() => !this.running && this.isPageActive() && this.record.complete()),
        takeUntilDestroyed(),
      )
      .subscribe(() => loadSilently(() => this.record.load()));
  }

  /** The user waits on this page until the order can be paid, and must not miss the time to pay. */
  private reloadUntilPayable(): void {
    const canLoad = () =>
      !this.running &&
      this.isPageActive() &&
      this.record.complete() &&
      document.visibilityState === 'visible';
    toObservable(this.isBeingPlaced)
      .pipe(
        switchMap(isBeingPlaced =>
          isBeingPlaced ? interval(loadNewEveryMs).pipe(filter(canLoad), take(maxLoadsOfNew)) : EMPTY,
        ),
        takeUntilDestroyed(),
      )
      .subscribe(() => loadSilently(() => this.record.load()));
  }

  protected async run<T>(step: () => Promise<T>): Promise<T> {
    this.running++;
    try {
      return await step();
    } finally {
      this.running--;
    }
  }

  private isParentOfShownPage(): boolean {
    return this.router.getCurrentUrl().startsWith(this.pageUrl);
  }

  private async changeInvoice(invoice: OrderInvoice & { orderId: string }): Promise<void> {
    try {
      const changed$ = this.rules.modifyInvoice!(invoice).pipe(
        map(() => true),
        this.untilUserChange(),
      );
      const covered$ = this.loading.cover('正在保存...', changed$);
      const isChanged = await this.run(() => firstValueFrom(covered$, { defaultValue: false }));
      this.failed.set(undefined);
      if (isChanged) void this.toast.showToast('发票提交成功');
    } catch (error) {
      this.failed.set(invoice);
      BusinessErrorHandler.handleError(error, 'modifyInvoice', this.logger);
    }
    // The gateway may have changed the invoice even if the request failed.
    this.record.load();
  }
}
