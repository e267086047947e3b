/*
 * Holds one order in `orderPage` and derives from it what the detail page shows: times, allowed
 * actions and the text about what the order waits for. When the time to pay ends, `time` reports
 * it back to `orderPage`. The methods for the buttons either ask the user first or open another
 * page. What such a page needs is handed over before the navigation, in memory for a refund and
 * under a storage key for a passenger or an insurance.
 */
import { DestroyRef, Injectable, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { OrderPageState } from '@app/booking/order-page-state';
import { DefaultTrainRule, FlightOrderActionText, OrderFlag, TrainDataKeys } from '@app/core/constants';
import { isOrderInPhase } from '@app/core/constants/order-states';
import { AlertService } from '@app/core/feedback/alert.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import type {
  TrainInsuranceHandover,
  TrainOrder,
  TrainOrderInsurance,
  TrainOrderPassenger,
} from '../../order-records';
import { TrainRuleService } from '../../search/train-rule.service';
import { TrainOrderHttpService } from '../../train-order-http.service';
import { canBePaid } from '../known-payment';
import { TrainOperationService } from '../train-operation.service';
import { TrainOrderTime } from '../train-order-time';
import { TrainPagesService } from '../train-pages.service';
import { allowedActionsOf, awaitedOf } from './allowed-actions';

/** State of a train order's detail page: the order, its allowed actions and the pages that it opens. */
@Injectable() // provided by the page
export class TrainOrderDetailService {
  private readonly http = inject(TrainOrderHttpService);
  private readonly pages = inject(TrainPagesService);
  private readonly operations = inject(TrainOperationService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly rules = inject(TrainRuleService);
  /**
   * `DefaultTrainRule` supplies the deadlines until the rules arrive, so `flags` can be computed
   * as soon as there is an order.
   */
  private readonly ruleInfo = toSignal(this.rules.getTrainRuleInfo(), { initialValue: DefaultTrainRule });

  /**
   * The order of these fields matters: `order` reads `orderPage`, and `time` reads `order`.
   * `orderPage` itself needs `time` only inside a callback, which looks it up when called.
   */
  readonly orderPage = new OrderPageState<TrainOrder, string | null>({
    getOrder: orderId => this.time.loadOrder(orderId),
    statusOf: ({ status }) => status,
    // The spread comes first, so that the result of `canBePaid` replaces a value of the same name
    // in the order.
    payableOf: order => ({ ...order, canBePaid: canBePaid(order) }),
    isBeingPlaced: ({ status }) => isOrderInPhase('Train', status, 'new'),
    cancelOrder: orderId => this.http.cancelOrder(orderId),
    cancelText: '正在取消...',
  });
  readonly order = this.orderPage.record.value;
  readonly time: TrainOrderTime = new TrainOrderTime(this.order, () => this.orderPage.timeUp());
  /**
   * Undefined while no order is loaded. The page takes that as having no buttons.
   */
  readonly flags = computed(() => {
    const order = this.order();
    return (
      order && allowedActionsOf(order, this.ruleInfo(), this.time.minutesToDeparture(), this.time.toPay())
    );
  });

  /**
   * Before the order has loaded, an empty object takes its place, so the result is a string from
   * the start.
   */
  readonly awaited = computed(() => awaitedOf(this.order() ?? {}));

  constructor() {
    this.rules.getRule();
    const storage = inject(StorageService);
    // The opened pages read these two records from the storage, so they have to stay until this
    // page is destroyed and not just until it is covered.
    inject(DestroyRef).onDestroy(() => {
      for (const key of [TrainDataKeys.insurance, TrainDataKeys.passenger]) void storage.remove(key);
    });
  }

  cancelOrder(): void {
    // The order is cancelled only from the callback of the OK button. The toast has a second line
    // if the gateway's answer has a text; with null or an empty answer, `filter(Boolean)` leaves
    // just the first line.
    void this.alert.showAlertWithCustomOptions({
      message: '是否确定取消订单',
      noText: '再看看',
      okText: '确定',
      okCallback: this.orderPage.confirmedCancel(
        answer => void this.toast.showToast(['取消订单成功!', answer].filter(Boolean).join('\n')),
      ),
    });
  }

  payOrder(): void {
    // `orderId` comes from `orderPage` and not from the order, so it doesn't depend on a loaded
    // record.
    const queryParams = {
      isChangeOrder: this.order()?.orderFlag === OrderFlag.change,
      orderId: this.orderPage.orderId,
      operation: FlightOrderActionText.pay,
    };
    void this.router.push('pay', { queryParams });
  }

  /**
   * `keep` has to come before the navigation: `TrainRefundService` fetches the order from
   * `TrainOperationService` as soon as it is created, and goes back if there is none.
   */
  returnOrder(): void {
    this.operations.keep(this.order());
    void this.router.push('operation');
  }

  changeOrder(): void {
    void this.alert.showMessageAlert('系统升级中，此订单暂不支持在线退改，请登录您的12306账户进行操作。');
  }

  /**
   * Needs a loaded order, because the route is read without a check.
   */
  showStops(): void {
    void this.pages.showStops(this.order()!.route);
  }

  showFees(): void {
    void this.pages.open('train-order-fee-detail', TrainDataKeys.order, this.order());
  }

  showPassenger(passenger: TrainOrderPassenger): void {
    void this.pages.open('passenger', TrainDataKeys.passenger, passenger);
  }

  /**
   * The insurance page gets the order as well, in one record under one key, while `showPassenger`
   * hands over the passenger alone.
   */
  showInsurance(insurance: TrainOrderInsurance): void {
    const handover: TrainInsuranceHandover = { order: this.order()!, insurance };
    void this.pages.open('insurance', TrainDataKeys.insurance, handover);
  }
}
