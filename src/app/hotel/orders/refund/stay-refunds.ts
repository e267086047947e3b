import { inject } from '@angular/core';
import type { Params } from '@angular/router';
import { type AfterSalesRequest, AfterSalesRequests } from '@app/booking/after-sales-requests';
import { ToastService } from '@app/core/feedback/toast.service';
import { isBusinessError } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { OneAtATime } from '@app/shared/format/one-at-a-time';
import type { RefundChoice } from './refund-choice';

interface StayRefund<Order> extends Pick<
  AfterSalesRequest<Order, unknown>,
  'agreement' | 'isStillPossible' | 'loadOrder' | 'orderId' | 'request'
> {
  /** The result page to open, as a path below the order's URL. */
  outcomePage: string;
  outcomeParams: Params;
  /**
   * The beginning of the error message if the gateway refuses the refund. The gateway's own text follows it.
   */
  refusalPrefix?: string;
}

/**
 * Sends the refund requests for domestic and international hotels, one at a time. Works only on pages
 * directly below the order detail page, such as "refund", because it removes one segment from their URL to
 * find the order's page.
 */
export class StayRefunds {
  private readonly logger = getLogger('StayRefunds');
  private readonly toast = inject(ToastService);
  private readonly router = inject(RouterService);
  private readonly requests = new AfterSalesRequests();
  private readonly steps = new OneAtATime();

  /**
   * Goes back to the order detail page if no night is left to refund. This happens if the user opens the
   * refund page again with the browser's "forward" button after the refund.
   */
  async leaveIfNothingToRefund(refundable: RefundChoice): Promise<void> {
    if (!refundable.size) await this.router.backToOrder(this.router.getRelativePath(''));
  }

  send<Order>({
    outcomePage,
    outcomeParams,
    refusalPrefix = '',
    ...refund
  }: StayRefund<Order>): Promise<void> {
    const orderUrl = this.router.getRelativePath('');
    return this.steps.run(async () => {
      try {
        await this.requests.send({
          ...refund,
          orderUrl,
          name: '退订',
          message: '正在提交退订申请...',
          showOutcome: () =>
            this.router.navigateForward(`${orderUrl}/${outcomePage}`, false, { queryParams: outcomeParams }),
        });
      } catch (error) {
        this.logger.warn('applyReturn', error);
        if (isBusinessError(error)) void this.toast.showToast(refusalPrefix + error.message);
      }
    });
  }
}
