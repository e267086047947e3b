import { DestroyRef, Injectable, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { AfterSalesRequests } from '@app/booking/after-sales-requests';
import { FlightOrderActionText } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { LoadingService, backAllowed } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { isBusinessError } from '@app/core/http/app-error';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { takeUntilUserChange } from '@app/core/session/user-state';
import { dateText } from '@app/shared/format/dates/day-text';
import { nameAmong } from '@app/shared/format/names/namesakes';
import type { TrainOperationFeeInfo, TrainRefundRequest } from '../../booking-records';
import type { TrainOrderPassenger } from '../../order-records';
import { RailLoginModalService } from '../../rail-account/rail-login-modal.service';
import { TrainFeeQueryHttpService } from '../../train-fee-query-http.service';
import { TrainOrderHttpService } from '../../train-order-http.service';
import { TrainOrderQueryHttpService } from '../../train-order-query-http.service';
import type { TrainOperationSuccessParams } from '../../booking/success/train-outcome';
import { TrainOperationService } from '../train-operation.service';
import { TrainPagesService } from '../train-pages.service';
import { isSameFee, purchasedInsurance, withEstimate } from './refund-fees';

/** Error code of a refund: the user must first log in to the 12306 account that bought the tickets. */
const needsLogin = 3;
const missingFeeKey = '缺少参数，请重试';

/**
 * State of the refund page for one ticket. The refund fee rises towards the departure. So the page loads it
 * when it opens, again when the user taps the refund button, and again when the user has confirmed. It
 * requests the refund only if the fee is still the one that the user confirmed.
 */
@Injectable() // provided by the page
export class TrainRefundService {
  private readonly logger = getLogger('TrainOpeartionPageComponent');
  private readonly fees = inject(TrainFeeQueryHttpService);
  private readonly http = inject(TrainOrderHttpService);
  private readonly orders = inject(TrainOrderQueryHttpService);
  private readonly pages = inject(TrainPagesService);
  private readonly loginModal = inject(RailLoginModalService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly loading = inject(LoadingService);
  private readonly page = inject(DestroyRef);
  private readonly requests = new AfterSalesRequests();
  private readonly untilUserChange = takeUntilUserChange();

  readonly operation = FlightOrderActionText.refund;
  private readonly handover = inject(TrainOperationService);
  readonly order = this.handover.orderOf(inject(ActivatedRoute).snapshot.paramMap.get('orderId'));
  readonly passengers = this.order?.passengers ?? [];

  private readonly chosen = signal(this.passengers.length === 1 ? this.passengers : []);
  private readonly quote = signal<TrainOperationFeeInfo | undefined>(undefined);
  /**
   * True when the page opens, and again after the user has cancelled the confirmation. The next refund fee
   * then counts as the first one, so the page doesn't say that the fee has changed.
   */
  private isFirstConfirm = true;
  private isLoading = false;
  private opening?: Promise<void>;

  readonly selectPassengers = computed(() => this.chosen().map(({ id }) => id!));
  readonly insuranceCount = computed(() => this.chosen().filter(purchasedInsurance).length);
  readonly feeInfo = computed(() => {
    const quote = this.quote();
    return quote && withEstimate(quote, this.order!, this.chosen());
  });
  /** Text lines of the confirmation: the passengers, then the train. */
  readonly about = computed(() => {
    const { route } = this.order!;
    const names = this.chosen().map(passenger => nameAmong(passenger, this.passengers));
    if (!route) return names;
    const { trainCode, departureStationName: from, arrivalStationName: to, departureDateTime } = route;
    return [...names, `${trainCode} ${from}-${to} ${dateText(departureDateTime, 'MM月DD日 HH:mm')}`];
  });
  readonly isShowComfirm = signal(false);

  open(): Promise<void> {
    return (this.opening = this.loadFirstFee());
  }

  choose(passenger: TrainOrderPassenger): void {
    if (passenger.operation?.canBeReturned) this.chosen.set([passenger]);
  }

  showReason({ passengerName, operation }: TrainOrderPassenger): void {
    void this.alert.showAlertWithSingleButton({
      title: `乘客${passengerName}, 无法${this.operation}`,
      message: `原因:${escapeHtml(operation?.reasonForCannotReturn || '暂无')}`,
    });
  }

  /** Called when the user taps the refund button. */
  async confirm(): Promise<void> {
    if (!this.chosen().length) return void this.toast.showToast('请选择乘客');
    // The page also loads the refund fee when it opens. Wait for that request, because `loadFee` returns
    // nothing while another request is running.
    await this.opening;
    const quote = await this.loadFee();
    if (!quote) return;
    this.show(quote);
    this.isShowComfirm.set(true);
  }

  /** Called when the user closes the confirmation. `isConfirmed` is false if they cancelled. */
  async decide(isConfirmed: boolean): Promise<void> {
    this.isShowComfirm.set(false);
    if (!isConfirmed) {
      this.isFirstConfirm = true;
      return;
    }
    const quote = await this.loadFee();
    if (!quote) return;
    // Request the refund if the fee is still the same; otherwise show the new fee. If the user has left the
    // page, `apply` sends nothing and shows a message about it.
    if (this.page.destroyed || isSameFee(quote, this.quote()!)) await this.apply(this.quote()!);
    else this.show(quote);
  }

  private async loadFirstFee(): Promise<void> {
    // The order is only in memory. After a reload it is missing: go back to its detail page, which loads it.
    if (!this.order) return this.router.back(true);
    const quote = await this.loadFee();
    if (quote) this.show(quote);
  }

  private show(quote: TrainOperationFeeInfo): void {
    const last = this.quote();
    this.quote.set({ ...quote, isFeeChanged: !this.isFirstConfirm && !!last && !isSameFee(quote, last) });
    this.isFirstConfirm = false;
  }

  private async loadFee(): Promise<TrainOperationFeeInfo | undefined> {
    if (this.isLoading) return undefined;
    this.isLoading = true;
    try {
      const quote$ = this.loading.cover(
        '获取费用信息...',
        this.fees.getReturnFee(this.order!.id!),
        backAllowed,
      );
      const quote = await firstValueFrom(quote$.pipe(this.untilUserChange()), { defaultValue: undefined });
      // Without a response, there is no `feeKey` for the refund request.
      if (quote === null) void this.toast.showToast(missingFeeKey);
      return quote ?? undefined;
    } catch (error) {
      BusinessErrorHandler.handleError(error, 'getReturnFee', this.logger);
      return undefined;
    } finally {
      this.isLoading = false;
    }
  }

  private async apply({ feeKey }: TrainOperationFeeInfo): Promise<void> {
    if (!feeKey) return void this.toast.showToast(missingFeeKey);
    const { id = '', turnToManualBooking, loginUsername, payMode } = this.order!;
    const request: TrainRefundRequest = { feeKey, orderId: id, passengerIds: this.selectPassengers() };
    const path = turnToManualBooking ? 'applyReturnForTurnToManualBooking' : 'applyReturn';
    const params: TrainOperationSuccessParams = {
      operation: this.operation,
      orderId: id,
      fromPage: 'detail',
      status: 'RETURN_SUCCESS',
      success: true,
      payMode,
    };
    const outcomeUrl = this.router.getRelativePath('success');
    try {
      await this.requests.send({
        orderId: id,
        orderUrl: await this.pages.orderUrlOf(id),
        name: this.operation,
        message: '正在申请退票...',
        request: () => this.http[path](request, undefined, skipErrorPopup()),
        loadOrder: options => this.orders.getTrainOrderWithDesensitization(id, undefined, undefined, options),
        isStillPossible: ({ passengers = [] }) =>
          request.passengerIds.every(
            chosen => passengers.find(passenger => passenger.id === chosen)?.operation?.canBeReturned,
          ),
        forget: () => this.handover.keep(undefined),
        showOutcome: async () => {
          const hasOpened = await this.router.navigateForward(outcomeUrl, false, {
            queryParams: { ...params },
          });
          if (hasOpened) void this.toast.showToast('退票申请成功!');
          return hasOpened;
        },
      });
    } catch (error) {
      if (isBusinessError(error) && error.code === needsLogin) void this.logIn(loginUsername);
      BusinessErrorHandler.handleError(error, path, this.logger);
    }
  }

  private async logIn(loginUsername?: string): Promise<void> {
    const isLoggedIn = await this.loginModal.open(loginUsername);
    if (isLoggedIn) void this.toast.showToast('退票尚未提交，请再点“确认退票”');
  }
}
