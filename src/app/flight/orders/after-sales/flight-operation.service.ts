import { Injectable, inject, signal } from '@angular/core';
import { firstValueFrom, forkJoin, of } from 'rxjs';
import { OrderOperation } from '@app/core/constants';
import { isBusinessError } from '@app/core/http/app-error';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { injectIsPageActive } from '@app/core/navigation/page-watch';
import { PageDataService } from '@app/core/session/page-data.service';
import { TelService } from '@app/core/common/tel.service';
import { CorpFlightPolicyService, FlightOperateType } from '@app/policy/corp-product-policy.service';
import { OneAtATime } from '@app/shared/format/one-at-a-time';
import { FlightUrlsAndKeys } from '../../shared/flight-urls-and-keys';
import type { FlightOperationParams, FlightOrderDetail, RefundModeInfo } from '../../shared/order-records';
import { AfterSalesRequestService } from '../../shared/after-sales-request.service';
import { FlightOrderOperationHttpService } from '../flight-order-operation-http.service';
import { FlightOrderQueryHttpService } from '../flight-order-query-http.service';
import { hasRefundMode, refundRequest, refundTerms } from './refund';
import { areTicketsEligible } from './selection';

export const operateTypeOf = (operation: OrderOperation): FlightOperateType =>
  operation === OrderOperation.returnOrder ? FlightOperateType.TicketReturn : FlightOperateType.TicketChange;

interface OrderToRefund {
  order: FlightOrderDetail;
  /** The ways in which the money can be refunded. */
  modes?: RefundModeInfo | null;
}

/**
 * Does what follows the choice of tickets in a refund or change: asks for the reason, then sends the refund
 * request or opens the page for the new date. While it is busy, further taps do nothing.
 */
@Injectable() // provided by the pages
export class FlightOperationService {
  private readonly logger = getLogger('FlightOperationService');
  private readonly keys = inject(FlightUrlsAndKeys).operationKeys;
  private readonly operations = inject(FlightOrderOperationHttpService);
  private readonly orders = inject(FlightOrderQueryHttpService);
  private readonly policy = inject(CorpFlightPolicyService);
  private readonly requests = inject(AfterSalesRequestService);
  private readonly pageData = inject(PageDataService);
  private readonly router = inject(RouterService);
  private readonly tel = inject(TelService);

  private readonly steps = new OneAtATime();
  readonly isBusy = this.steps.isBusy;
  private readonly isPageActive = injectIsPageActive();
  /**
   * When the user confirms a refund, the app loads the order again. If its fees have changed, this is the
   * reloaded order, and the page shows the new fees.
   */
  readonly renewed = signal<FlightOrderDetail | undefined>(undefined);

  /**
   * Opens the page that asks for the reason of a refund or change, if the organisation wants one. Otherwise
   * opens the next step at once.
   */
  askReason(params: FlightOperationParams): Promise<void> {
    return this.runStep(async () => {
      const setting = await firstValueFrom(
        this.policy.getFlightOperateReason(operateTypeOf(params.operation)),
      );
      if (!this.isPageActive()) return;
      if (setting?.enabled) await this.open(this.keys.selectReason, params, 'select-reason');
      else await this.refundOrPickDate(params);
    });
  }

  /** For a refund, asks the user to confirm it and sends the request. For a change, opens the date page. */
  openNextStep(params: FlightOperationParams): Promise<void> {
    return this.runStep(() => this.refundOrPickDate(params));
  }

  /**
   * Stores a record for the next page and opens that page. `path` replaces the last segment of the current
   * URL.
   */
  async open(key: string, record: unknown, path: string): Promise<void> {
    await firstValueFrom(this.pageData.set(key, record));
    if (this.isPageActive()) await this.router.pushBeside(path);
  }

  private refundOrPickDate(params: FlightOperationParams): Promise<void> {
    return params.operation === OrderOperation.returnOrder
      ? this.returnOrder(params)
      : this.open(this.keys.selectDate, params, 'select-date');
  }

  private returnOrder(params: FlightOperationParams): Promise<void> {
    const { id: orderId } = params.order;
    const { returnOrder: operation } = OrderOperation;
    return this.requests.send<OrderToRefund, unknown>({
      orderId,
      name: '退票',
      message: '正在提交退单...',
      outcomeUrl: this.router.getRelativePath('success'),
      loadOrder: options =>
        forkJoin({
          order: this.orders.getFlightOrderDetail(orderId, undefined, undefined, options),
          modes: hasRefundMode(params)
            ? this.orders.getRefundModeInfoForOrder(orderId, undefined, undefined, options)
            : of(null),
        }),
      isStillPossible: ({ order }) => areTicketsEligible(order, params.ticketIds, operation),
      agreement: {
        order: { order: this.renewed() ?? params.order },
        termsOf: ({ order }) => refundTerms(params, order),
        showChange: ({ order }) => this.renewed.set(order),
      },
      request: ({ modes }) =>
        this.operations.returnApply(refundRequest(params, modes), undefined, skipErrorPopup()),
      result: () => ({ operation, orderId, status: 'RETURN_SUCCESS' }),
    });
  }

  private runStep(step: () => Promise<void>): Promise<void> {
    return this.steps.run(async () => {
      try {
        await step();
      } catch (error) {
        this.logger.warn('startOperation', error);
        // The HTTP interceptors have already shown all errors except business errors.
        if (isBusinessError(error)) this.tel.showTelWindow(error.message);
      }
    });
  }
}
