import { Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { isBusinessError } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { withoutQuery } from '@app/core/navigation/paths';
import { RouterService } from '@app/core/navigation/router.service';
import { DistributionService } from '@app/people/addresses/distribution.service';
import type { DeliveryRecord } from '@app/people/records';
import type { OrderInvoice } from '@app/invoice/records';
import { ReimbursementHttpService } from '../reimbursement-http.service';
import { OrderDetailVariant } from './order-detail-variant';
import { OrderDetailService } from './order-detail.service';

/** Requests the reimbursement voucher for an order that was booked without one. */
@Injectable()
export class VoucherService {
  private readonly state = inject(OrderDetailService);
  private readonly loading = inject(LoadingService);
  private readonly orderDetailVariant = inject(OrderDetailVariant);
  private readonly http = inject(ReimbursementHttpService);
  private readonly router = inject(RouterService);
  private readonly toast = inject(ToastService);

  private readonly logger = getLogger('OrderDetailsPageComponent');

  private readonly pageUrl = withoutQuery(this.router.getCurrentUrl());
  private chosen?: DeliveryRecord;
  /** The last address and invoice that the user chose, if the request failed. The page opens with them again. */
  private failed?: DeliveryRecord;

  constructor() {
    inject(DistributionService)
      .watchDistribution()
      .pipe(takeUntilDestroyed())
      .subscribe(delivery => {
        // The user may also choose a postal address for a new booking, which has nothing to do with this
        // order. So only an address that was chosen on a page below this order's URL is used.
        if (this.router.getCurrentUrl().startsWith(`${this.pageUrl}/invoice/`)) this.chosen = delivery;
      });
  }

  fillDistribution(): void {
    const order = this.state.order();
    if (!order) return;
    const needInvoiceInfo = this.orderDetailVariant.needInvoiceInfo(order);
    const { id: addressId, invoice } = this.failed ?? {};
    const queryParams = { title: '补开发票', needInvoiceInfo, addressId, invoice };
    void this.router.push('invoice/distribution', { queryParams });
  }

  /**
   * Requests the voucher when the order page shows again, if the user has chosen an address. During the
   * navigation, the request would lose its loading overlay, and the user could send it twice.
   */
  didEnter(): void {
    const { chosen } = this;
    this.chosen = undefined;
    if (chosen) this.apply(chosen);
  }

  private apply(chosen: DeliveryRecord): void {
    const { invoice, ...distribution } = chosen;
    const orderId = this.state.order()!.id;
    const orderInvoice = invoice as OrderInvoice | undefined;
    const body = {
      distribution,
      orderId,
      bizType: 'Flight' as const,
      ...(orderInvoice && { invoice: orderInvoice }),
    };
    this.loading.cover('正在补开发票', this.http.applyReimbursement(body)).subscribe({
      next: isTaken => {
        this.failed = isTaken ? undefined : chosen;
        if (!isTaken) return;
        void this.toast.showToast('补开发票成功!');
        this.state.record.load();
      },
      error: (error: unknown) => {
        this.failed = chosen;
        this.logger.warn('distributionApply', error);
        if (isBusinessError(error)) void this.toast.showToast(this.orderDetailVariant.voucherRefusal(error));
        // The gateway may have accepted the request despite the error.
        this.state.record.load();
      },
    });
  }
}
