import { Injectable, computed, effect, inject } from '@angular/core';
import { type Observable, catchError, forkJoin, map, of, switchMap } from 'rxjs';
import { getClientType } from '@app/core/config/environment';
import { OrderOperation, TravelType } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { isBusinessError, isRefusal } from '@app/core/http/app-error';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { dateText } from '@app/shared/format/dates/day-text';
import { yuanText } from '@app/shared/format/money';
import { nameAmong } from '@app/shared/format/names/namesakes';
import { OneAtATime } from '@app/shared/format/one-at-a-time';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { areTicketsEligible } from '../../orders/after-sales/selection';
import { FlightOrderOperationHttpService } from '../../orders/flight-order-operation-http.service';
import { FlightOrderQueryHttpService } from '../../orders/flight-order-query-http.service';
import {
  type ChangeBalances,
  type ChangeContext,
  changeBalanceQueries,
  changePassengerCounts,
  changeRequest,
  changeTotal,
  unsoldKindsText,
} from '../../shared/change-fees';
import { FlightFillOrderInsuranceService } from '../fill-order/flight-fill-order-insurance.service';
import { FlightUrlsAndKeys } from '../../shared/flight-urls-and-keys';
import { OperationRecords } from '../../shared/operation-records';
import { AfterSalesRequestService } from '../../shared/after-sales-request.service';
import type { FlightOrderDetail } from '../../shared/order-records';
import { FlightChangeVariant } from './flight-change-variant';

/** The order and the fees of its change, freshly loaded from the gateway. */
interface ReloadedChange {
  order: FlightOrderDetail;
  balances: ChangeBalances;
}

interface PricedChange {
  context: ChangeContext;
  balances: ChangeBalances;
  canEditInsurance: boolean;
}

/** State of the page that changes a flight, from loading the price to sending the change request. */
@Injectable() // provided by the page
export class FlightChangeOrderService {
  private readonly logger = getLogger('FlightChangeOrderPage');
  private readonly urlsAndKeys = inject(FlightUrlsAndKeys);
  private readonly changeVariant = inject(FlightChangeVariant);
  private readonly http = inject(FlightOrderOperationHttpService);
  private readonly orders = inject(FlightOrderQueryHttpService);
  private readonly insurance = inject(FlightFillOrderInsuranceService);
  private readonly requests = inject(AfterSalesRequestService);
  private readonly records = new OperationRecords();
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);

  readonly record = new LoadedRecord(() => this.setup(), { onError: error => this.explainSetup(error) });
  private readonly change = this.record.value;
  private orderId = '';
  private readonly steps = new OneAtATime();
  readonly isBusy = this.steps.isBusy;

  readonly changeBalanceInfo = computed(() => this.change()?.balances ?? {});
  readonly passengerAmount = computed(() => {
    const change = this.change();
    return change ? changePassengerCounts(change.context) : new Map<string, number>();
  });
  readonly isOnBusiness = computed(
    () => this.change()?.context.changeOrderParams.order.travelType === TravelType.OnBusiness,
  );
  /** Names the passenger types, such as children, for which the new cabin has no fare. */
  private readonly unsoldKinds = computed(() =>
    unsoldKindsText(this.changeBalanceInfo(), this.passengerAmount()),
  );
  /** The total cost of the change. Undefined until the insurances have loaded. */
  readonly totalFee = computed(() =>
    this.insurance.isLoading()
      ? undefined
      : changeTotal(
          this.changeBalanceInfo(),
          this.passengerAmount(),
          this.insurance.chosen(),
          this.isOnBusiness(),
        ),
  );

  constructor() {
    effect(() => this.checkPassengerType());
  }

  submitChangeOrder(): Promise<void> {
    return this.steps.run(async () => {
      const change = this.change();
      if (!change || this.totalFee() === undefined) return;
      try {
        await this.sendChange(change);
      } catch (error) {
        this.logger.warn('changeApply', error);
        await this.showChangeError(error);
      }
    });
  }

  private sendChange(change: PricedChange): Promise<void> {
    const { context, balances } = change;
    const selected = this.insurance.chosen();
    const { changeOrder: operation } = OrderOperation;
    return this.requests.send<ReloadedChange, string>({
      orderId: this.orderId,
      name: '改签',
      message: '提交改签申请...',
      outcomeUrl: `${this.router.getCurrentUrl()}/success`,
      loadOrder: options =>
        forkJoin({
          order: this.orders.getFlightOrderDetail(this.orderId, undefined, undefined, options),
          balances: this.getChangeOrderBalance(context, options),
        }),
      isStillPossible: ({ order }) =>
        areTicketsEligible(order, context.changeOrderParams.ticketIds, operation),
      agreement: {
        order: { order: context.changeOrderParams.order, balances },
        termsOf: now => this.termsOf(context, now.balances),
        showChange: now => this.record.show({ ...change, balances: now.balances }),
      },
      request: now =>
        this.http.changeApply(
          changeRequest(context, selected, now.balances, getClientType()),
          undefined,
          skipErrorPopup(),
        ),
      result: orderId => ({ operation, orderId, status: 'CHANGE_SUCCESS' }),
    });
  }

  private setup(): Observable<PricedChange> {
    return this.records.get<ChangeContext>(this.urlsAndKeys.searchKeys.changeConfirm).pipe(
      switchMap(context => {
        const { order } = context.changeOrderParams;
        this.orderId = order.id;
        return forkJoin({
          context: of(context),
          balances: this.getChangeOrderBalance(context),
          canEditInsurance: this.changeVariant.canEditInsurance(order).pipe(catchError(() => of(false))),
        });
      }),
      map(change => {
        const { order } = change.context.changeOrderParams;
        // Insured passengers keep their insurance on the new flight. Only uninsured passengers can choose an
        // insurance.
        const isUninsured = order.passengers[0].flightOrderTicketBos[0].insurance?.length === 0;
        if (isUninsured && !this.change()) this.insurance.setup(order.travelType);
        return change;
      }),
    );
  }

  private getChangeOrderBalance(
    context: ChangeContext,
    options?: RequestOptions,
  ): Observable<ChangeBalances> {
    const queries = changeBalanceQueries(context).map(
      query =>
        [
          query.passengerType.toLowerCase(),
          this.http.calculateChangeBalance(query, undefined, options),
        ] as const,
    );
    return forkJoin(Object.fromEntries(queries));
  }

  private termsOf({ changeOrderParams, flightRoutesInfo }: ChangeContext, balances: ChangeBalances) {
    const { order, passengers } = changeOrderParams;
    const { flightNo, departure, arrival } = flightRoutesInfo[0].flightInfo;
    const total = changeTotal(balances, this.passengerAmount(), this.insurance.chosen(), this.isOnBusiness());
    return {
      about: [
        passengers.map(passenger => nameAmong(passenger, order.passengers)).join('、'),
        `改签至 ${flightNo} ${dateText(departure.dateTime, 'MM月DD日 HH:mm')}`,
        // The new flight may use other airports, and the page shows them only in its details.
        [departure, arrival]
          .map(({ airportName, terminal }) => `${airportName}${terminal ?? ''}`)
          .join(' - '),
      ],
      costs: [{ name: '改签费用合计', text: yuanText(total) }],
    };
  }

  /**
   * Shows an alert if the new cabin has no fare for one of the passengers. The user can still request the
   * change: customer service then handles it.
   */
  private checkPassengerType(): void {
    const message = this.unsoldKinds();
    if (!message) return;
    void this.alert.showAlertWithCustomOptions({
      message,
      okText: '重新选择乘客',
      okCallback: () => void this.backToPassengers(),
    });
  }

  /**
   * Returns to the page on which the user chose the passengers whose flight changes. Its URL is the part of
   * the current URL before "/list/", with "/select-passenger" added.
   */
  private backToPassengers(): Promise<boolean> {
    const url = this.router.getCurrentUrl();
    return this.router.navigateBack(url.slice(0, url.lastIndexOf('/list/')), '/select-passenger');
  }

  private explainSetup(error: unknown): void {
    this.logger.warn('setup', error);
    // The search may have expired: the flight list then searches again when the user returns to it.
    if (isRefusal(error)) this.changeVariant.searches.research();
    if (!isBusinessError(error)) return;
    void this.alert.showAlertWithSingleButton({
      message: escapeHtml(error.message),
      okText: '查看订单',
      okCallback: () => void this.requests.showOrder(this.orderId),
    });
  }

  private async showChangeError(error: unknown): Promise<void> {
    if (!isBusinessError(error)) return;
    await this.alert.showAlertWithCustomOptions({
      message: escapeHtml(error.message),
      // The gateway may have refused the request because the price has changed: load the new price.
      noCallback: () => this.record.load(),
      okText: '查看订单详情',
      okCallback: () => void this.requests.showOrder(this.orderId),
    });
  }
}
