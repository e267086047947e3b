import { Injectable, computed, effect, inject, signal } from '@angular/core';
import { type Observable, catchError, firstValueFrom, forkJoin, map, of, switchMap } from 'rxjs';
import { getClientType } from '@app/core/config/environment';
import { OrderOperation, TravelType } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { LoadingService } from '@app/core/feedback/loading.service';
import { isRefusal, mayHaveHappened } from '@app/core/http/app-error';
import { withOwnWords } from '@app/core/http/told-by-caller';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { FlightOrderOperationHttpService } from '../../orders/flight-order-operation-http.service';
import {
  type ChangeBalances,
  type ChangeContext,
  changeBalanceQueries,
  changePassengerCounts,
  changeRequest,
  changeTotal,
  unsoldKindText,
} from '../../shared/change-fees';
import { FlightFillOrderInsuranceService } from '../fill-order/flight-fill-order-insurance.service';
import { FlightLine } from '../../shared/flight-line';
import { OperationEndService } from '../../shared/operation-end.service';
import { FlightChangeLine } from './flight-change-line';

interface PricedChange {
  context: ChangeContext;
  balances: ChangeBalances;
  canEditInsurance: boolean;
}

/** One change, from its price to its application. */
@Injectable() // provided by the page
export class FlightChangeOrderService {
  private readonly logger = getLogger('FlightChangeOrderPage');
  private readonly keys = inject(FlightLine);
  private readonly line = inject(FlightChangeLine);
  private readonly http = inject(FlightOrderOperationHttpService);
  private readonly insurance = inject(FlightFillOrderInsuranceService);
  private readonly end = inject(OperationEndService);
  private readonly pageData = inject(PageDataService);
  private readonly router = inject(RouterService);
  private readonly loading = inject(LoadingService);
  private readonly alert = inject(AlertService);

  readonly record = new LoadedRecord(() => this.setup(), { onError: error => this.explainSetup(error) });
  private readonly change = this.record.value;
  private orderId = '';
  readonly isBusy = signal(false);

  readonly changeBalanceInfo = computed(() => this.change()?.balances ?? {});
  readonly passengerAmount = computed(() => {
    const change = this.change();
    return change ? changePassengerCounts(change.context) : new Map<string, number>();
  });
  readonly isOnBusiness = computed(
    () => this.change()?.context.changeOrderParams.order.travelType === TravelType.OnBusiness,
  );
  /** Why the new cabin can't take everybody. */
  private readonly refusal = computed(() => unsoldKindText(this.changeBalanceInfo(), this.passengerAmount()));
  /** Unknown while somebody has no price, and until the insurance with its default product is known. */
  readonly totalFee = computed(() =>
    this.refusal() || this.insurance.isLoading()
      ? undefined
      : changeTotal(
          this.changeBalanceInfo(),
          this.passengerAmount(),
          this.insurance.selectedInsurances(),
          this.isOnBusiness(),
        ),
  );

  constructor() {
    effect(() => void this.checkPassengerType());
  }

  async submitChangeOrder(): Promise<void> {
    const change = this.change();
    if (!change || this.isBusy()) return;
    if (this.refusal()) return this.checkPassengerType();
    if (this.totalFee() === undefined) return;
    this.isBusy.set(true);
    const outcome = `${this.router.getCurrentUrl()}/success`;
    try {
      await this.loading.show({ message: '提交改签申请...' });
      const selected = this.insurance.selectedInsurances();
      const request = changeRequest(change.context, selected, change.balances, getClientType());
      const orderId = await firstValueFrom(this.http.changeApply(request, undefined, withOwnWords()));
      const operation = OrderOperation.changeOrder;
      await this.end.showOutcome({ success: true, operation, orderId, status: 'CHANGE_SUCCESS' }, outcome);
    } catch (error) {
      this.logger.warn('changeApply', error);
      await this.explain(error);
    } finally {
      this.isBusy.set(false);
      void this.loading.dismiss();
    }
  }

  private setup(): Observable<PricedChange> {
    return this.pageData.get<ChangeContext>(this.keys.searchKeys.changeConfirm).pipe(
      switchMap(context => {
        if (!context?.changeOrderParams) throw new Error('No change to confirm');
        const { order } = context.changeOrderParams;
        this.orderId = order.id;
        return forkJoin({
          context: of(context),
          balances: this.getChangeOrderBalance(context),
          canEditInsurance: this.line.canEditInsurance(order).pipe(catchError(() => of(false))),
        });
      }),
      map(change => {
        const { order } = change.context.changeOrderParams;
        // Tickets that are insured take their insurance along.
        const isUninsured = order.passengers[0].flightOrderTicketBos[0].insurance?.length === 0;
        if (isUninsured && !this.change()) this.insurance.setup(order.travelType);
        return change;
      }),
    );
  }

  private getChangeOrderBalance(context: ChangeContext): Observable<ChangeBalances> {
    const queries = changeBalanceQueries(context).map(
      query => [query.passengerType.toLowerCase(), this.http.calculateChangeBalance(query)] as const,
    );
    return forkJoin(Object.fromEntries(queries));
  }

  /** Tells when the new cabin is not sold to one of the passengers. */
  private async checkPassengerType(): Promise<void> {
    const message = this.refusal();
    if (!message) return;
    await this.alert.showAlertWithCustomOptions({
      message,
      okText: '重新选择乘客',
      okCallback: () => void this.backToPassengers(),
    });
  }

  /** The list of new flights, above this page, has taken the place of the selection in the address. */
  private backToPassengers(): Promise<boolean> {
    const url = this.router.getCurrentUrl();
    return this.router.navigateBack(url.slice(0, url.lastIndexOf('/list/')), '/select-passenger');
  }

  private explainSetup(error: unknown): void {
    this.logger.warn('setup', error);
    if (!isRefusal(error)) return;
    void this.alert.showAlertWithSingleButton({
      message: escapeHtml(error.message),
      okText: '查看订单',
      okCallback: () => void this.end.showOrder(this.orderId),
    });
  }

  private async explain(error: unknown): Promise<void> {
    if (mayHaveHappened(error)) return this.end.tell('改签', this.orderId);
    if (!isRefusal(error)) return;
    await this.alert.showAlertWithCustomOptions({
      message: escapeHtml(error.message),
      // The price may be what was refused.
      noCallback: () => this.record.load(),
      okText: '查看订单详情',
      okCallback: () => void this.end.showOrder(this.orderId),
    });
  }
}
