import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { type Observable, filter, firstValueFrom, map } from 'rxjs';
import { RefreshService } from '@app/core/common/refresh.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { isSameId } from '@app/core/navigation/same-id';
import { injectIsPageActive } from '@app/core/navigation/page-watch';
import { takeUntilUserChange } from '@app/core/session/user-state';
import { InvoiceService } from '@app/invoice/invoice.service';
import type { OrderInvoice } from '@app/invoice/records';
import { OneAtATime } from '@app/shared/format/one-at-a-time';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';

/** What the orders of a product have of their own. */
export interface OrderRules<Order, Cancelled = unknown> {
  getOrder: (orderId: string, options?: RequestOptions) => Observable<Order>;
  cancelOrder: (orderId: string) => Observable<Cancelled>;
  /** Stands over the page while the order is cancelled. */
  cancelText?: string;
  modifyInvoice?: (invoice: OrderInvoice & { orderId: string }) => Observable<unknown>;
  /** Tells why there is no order to show; a toast with the reason unless given. */
  tellMissing?: (error: unknown) => void;
}

/** The order of a page, with all that changes it. Needs `inject`. */
export class OrderPageState<Order, Cancelled = unknown> {
  private readonly logger = getLogger('OrderPageState');
  private readonly router = inject(RouterService);
  protected readonly toast = inject(ToastService);
  protected readonly refresh = inject(RefreshService);
  protected readonly loading = inject(LoadingService);
  readonly orderId = inject(ActivatedRoute).snapshot.paramMap.get('orderId') ?? '';

  readonly record = new LoadedRecord(() => this.rules.getOrder(this.orderId), {
    onError: error => {
      if (this.rules.tellMissing) this.rules.tellMissing(error);
      else BusinessErrorHandler.handleError(error, 'getDetail', this.logger);
    },
  });
  private readonly steps = new OneAtATime();
  private readonly untilUserChange = takeUntilUserChange();
  /** Where the page stands: the same order may be open in another tab. */
  private address = '';
  readonly isPageActive = injectIsPageActive();
  /** Payments and changes on their way, which cover the page. */
  private running = 0;
  /** Filled in on the page above. */
  private invoice?: OrderInvoice;

  constructor(private readonly rules: OrderRules<Order, Cancelled>) {
    this.refresh
      .getRefresh()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.loadInFront());
    if (!rules.modifyInvoice) return;
    inject(InvoiceService)
      .watchChange()
      .pipe(
        filter(({ orderId }) => isSameId(orderId, this.orderId) && this.isBelow()),
        takeUntilDestroyed(),
      )
      .subscribe(invoice => (this.invoice = invoice));
  }

  willEnter(): void {
    this.address = this.router.getCurrentUrl();
    this.record.load();
  }

  /**
   * The order is in front again. Any sooner, the way back would take off what covers the page, and the invoice could be
   * asked for twice.
   */
  didEnter(): void {
    const { invoice } = this;
    this.invoice = undefined;
    if (invoice) void this.changeInvoice({ ...invoice, orderId: this.orderId });
  }

  willLeave(): void {
    // What covers the page now may be that of the next one, which waits for the payment.
    if (this.running) void this.loading.dismiss();
  }

  /** While another page covers this one, or is about to, the return to it loads anyway. */
  loadInFront(): void {
    if (this.isPageActive()) this.record.load();
  }

  /** The gateway cancels what wasn't paid in time, and the lists behind the page show it as well. */
  timeUp(): void {
    this.refresh.refresh();
  }

  /** `tell` is left out when the user has gone elsewhere, or the order is as it was. */
  cancel(tell?: (answer: Cancelled) => void): Promise<void> {
    return this.steps.run(async () => {
      try {
        const { cancelOrder, cancelText = '正在提交取消...' } = this.rules;
        const cancelled$ = cancelOrder(this.orderId).pipe(
          map(answer => ({ answer })),
          this.untilUserChange(),
        );
        const covered$ = this.loading.cover(cancelText, cancelled$);
        const result = await this.run(() => firstValueFrom(covered$, { defaultValue: undefined }));
        if (result && this.isPageActive()) tell?.(result.answer);
      } catch (error) {
        BusinessErrorHandler.handleError(error, 'cancelOrder', this.logger);
      }
      // Without an answer it may be cancelled all the same, and the lists behind the page show it as well.
      this.refresh.refresh();
    });
  }

  protected async run<T>(step: () => Promise<T>): Promise<T> {
    this.running++;
    try {
      return await step();
    } finally {
      this.running--;
    }
  }

  private isBelow(): boolean {
    return this.router.getCurrentUrl().startsWith(this.address);
  }

  private async changeInvoice(invoice: OrderInvoice & { orderId: string }): Promise<void> {
    try {
      const changed$ = this.rules.modifyInvoice!(invoice).pipe(
        map(() => true),
        this.untilUserChange(),
      );
      const covered$ = this.loading.cover('正在保存...', changed$);
      const isChanged = await this.run(() => firstValueFrom(covered$, { defaultValue: false }));
      if (isChanged) void this.toast.showToast('发票提交成功');
    } catch (error) {
      BusinessErrorHandler.handleError(error, 'modifyInvoice', this.logger);
    }
    // Without an answer it may have been taken all the same.
    this.record.load();
  }
}
