import { Injectable, inject } from '@angular/core';
import { firstValueFrom, map } from 'rxjs';
import { OrderOperation } from '@app/core/constants';
import { LoadingService } from '@app/core/feedback/loading.service';
import { isRefusal } from '@app/core/http/app-error';
import { withOwnWords } from '@app/core/http/told-by-caller';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { injectIsHere } from '@app/core/navigation/watch-place';
import { PageDataService } from '@app/core/session/page-data.service';
import { TelService } from '@app/core/common/tel.service';
import { CorpFlightPolicyService, FlightOperateType } from '@app/policy/corp-product-policy.service';
import { OneAtATime } from '@app/shared/format/one-at-a-time';
import { FlightLine } from '../../shared/flight-line';
import type { FlightOperationParams } from '../../shared/order-records';
import { OrderApplicationService } from '../../shared/order-application.service';
import { FlightOrderOperationHttpService } from '../flight-order-operation-http.service';
import { FlightOrderQueryHttpService } from '../flight-order-query-http.service';
import { hasRefundMode, returnRequest } from './refund';
import { areTicketsOpen } from './selection';

export const operateTypeOf = (operation: OrderOperation): FlightOperateType =>
  operation === OrderOperation.returnOrder ? FlightOperateType.TicketReturn : FlightOperateType.TicketChange;

/**
 * Where a refund or a change goes on once its tickets are chosen. One step at a time: a second tap does nothing until
 * the first has come to its end.
 */
@Injectable() // provided by the pages
export class FlightOperationService {
  private readonly logger = getLogger('FlightOperationService');
  private readonly keys = inject(FlightLine).operationKeys;
  private readonly operations = inject(FlightOrderOperationHttpService);
  private readonly orders = inject(FlightOrderQueryHttpService);
  private readonly policy = inject(CorpFlightPolicyService);
  private readonly applications = inject(OrderApplicationService);
  private readonly pageData = inject(PageDataService);
  private readonly router = inject(RouterService);
  private readonly loading = inject(LoadingService);
  private readonly tel = inject(TelService);

  private readonly steps = new OneAtATime();
  readonly isBusy = this.steps.isBusy;
  private readonly isHere = injectIsHere();

  /** Asks for the reason, if the organisation wants one. */
  askReason(params: FlightOperationParams): Promise<void> {
    return this.once(async () => {
      const setting = await firstValueFrom(
        this.policy.getFlightOperateReason(operateTypeOf(params.operation)),
      );
      if (!this.isHere()) return;
      if (setting?.enabled) await this.open(this.keys.selectReason, params, 'select-reason');
      else await this.finish(params);
    });
  }

  /** A refund is applied for at once; a change needs another flight first. */
  goOn(params: FlightOperationParams): Promise<void> {
    return this.once(() => this.finish(params));
  }

  /** Hands a record to the page that takes the place of this one in the address. */
  async open(key: string, record: unknown, path: string): Promise<void> {
    await firstValueFrom(this.pageData.set(key, record));
    if (this.isHere()) await this.router.push(path, undefined, true);
  }

  private finish(params: FlightOperationParams): Promise<void> {
    return params.operation === OrderOperation.returnOrder
      ? this.returnOrder(params)
      : this.open(this.keys.selectDate, params, 'select-date');
  }

  private async returnOrder(params: FlightOperationParams): Promise<void> {
    const { id: orderId } = params.order;
    const message = '正在提交退单...';
    const outcomeAddress = this.router.getRelativePath('success');
    const modes = hasRefundMode(params)
      ? await firstValueFrom(this.loading.cover(message, this.orders.getRefundModeInfoForOrder(orderId)))
      : undefined;
    if (!this.isHere()) return;
    const { returnOrder: operation } = OrderOperation;
    await this.applications.send({
      orderId,
      name: '退票',
      message,
      outcomeAddress,
      request: () => this.operations.returnApply(returnRequest(params, modes), undefined, withOwnWords()),
      isStillPossible: () =>
        this.orders
          .getFlightOrderDetail(orderId)
          .pipe(map(order => areTicketsOpen(order, params.ticketIds, operation))),
      result: () => ({ operation, orderId, status: 'RETURN_SUCCESS' }),
    });
  }

  private once(step: () => Promise<void>): Promise<void> {
    return this.steps.run(async () => {
      try {
        await step();
      } catch (error) {
        this.logger.warn('startOperation', error);
        // The HTTP chain has shown every failure but a refusal.
        if (isRefusal(error)) this.tel.showTelWindow(error.message);
      }
    });
  }
}
