import { DestroyRef, Injectable, computed, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { RefreshService } from '@app/core/common/refresh.service';
import { DefaultTrainRule, FlightOrderActionText, OrderFlag, TrainDataKeys } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { mayHaveHappened } from '@app/core/http/app-error';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import { untilNextUser } from '@app/core/session/user-state';
import type { TrainInsuranceHandover, TrainOrderInsurance, TrainOrderPassenger } from '../../order-records';
import { TrainRuleService } from '../../search/train-rule.service';
import { TrainOrderHttpService } from '../../train-order-http.service';
import { ShownTrainOrderService } from '../shown-train-order.service';
import { TrainOperationService } from '../train-operation.service';
import { TrainPagesService } from '../train-pages.service';
import { flagsOf } from './order-flags';

/** An order with what may be done with it, and the way to each of its pages. */
@Injectable() // provided by the page
export class TrainOrderDetailService {
  private readonly logger = getLogger('TrainOrderDetailPage');
  private readonly state = inject(ShownTrainOrderService);
  private readonly http = inject(TrainOrderHttpService);
  private readonly pages = inject(TrainPagesService);
  private readonly operations = inject(TrainOperationService);
  private readonly router = inject(RouterService);
  private readonly refresh = inject(RefreshService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly loading = inject(LoadingService);
  private readonly rules = inject(TrainRuleService);
  private readonly ruleInfo = toSignal(this.rules.getTrainRuleInfo(), { initialValue: DefaultTrainRule });
  private readonly ofThisUser = untilNextUser();
  private isInFront = false;

  readonly flags = computed(() => {
    const order = this.state.order();
    return order && flagsOf(order, this.ruleInfo(), this.state.minutesToDeparture(), this.state.waitTime());
  });

  constructor() {
    this.state.orderId = inject(ActivatedRoute).snapshot.paramMap.get('orderId') ?? '';
    this.state.refused$
      .pipe(takeUntilDestroyed())
      .subscribe(error => BusinessErrorHandler.handleError(error, 'getTrainOrder', this.logger));
    this.rules.getRule();
    // While another page covers this one, the return to it loads anyway.
    this.refresh
      .getRefresh()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.isInFront && this.state.record.load());
    const storage = inject(StorageService);
    inject(DestroyRef).onDestroy(() => {
      for (const key of [TrainDataKeys.insurance, TrainDataKeys.passenger]) void storage.remove(key);
    });
  }

  enter(): void {
    this.isInFront = true;
    this.state.record.load();
  }

  leave(): void {
    this.isInFront = false;
  }

  cancelOrder(): void {
    void this.alert.showAlertWithCustomOptions({
      message: '是否确定取消订单',
      noText: '再看看',
      okText: '确定',
      okCallback: () => this.doCancelOrder(),
    });
  }

  payOrder(): void {
    const queryParams = {
      isChangeOrder: this.state.order()?.orderFlag === OrderFlag.change,
      orderId: this.state.orderId,
      operation: FlightOrderActionText.pay,
    };
    void this.router.push('pay', { queryParams });
  }

  returnOrder(): void {
    this.operations.keep(this.state.order());
    void this.router.push('operation');
  }

  changeOrder(): void {
    void this.alert.showMessageAlert('系统升级中，此订单暂不支持在线退改，请登录您的12306账户进行操作。');
  }

  showStops(): void {
    void this.pages.showStops(this.state.order()!.route);
  }

  showFees(): void {
    void this.pages.open('train-order-fee-detail', TrainDataKeys.order, this.state.order());
  }

  showPassenger(passenger: TrainOrderPassenger): void {
    void this.pages.open('passenger', TrainDataKeys.passenger, passenger);
  }

  showInsurance(insurance: TrainOrderInsurance): void {
    const handover: TrainInsuranceHandover = { order: this.state.order()!, insurance };
    void this.pages.open('insurance', TrainDataKeys.insurance, handover);
  }

  private doCancelOrder(): void {
    const cancelled$ = this.http.cancelOrder(this.state.orderId).pipe(this.ofThisUser());
    this.loading.cover('正在取消...', cancelled$).subscribe({
      next: answer => {
        void this.toast.showToast(['取消订单成功!', answer].filter(Boolean).join('\n'));
        this.refresh.refresh();
      },
      error: (error: unknown) => {
        BusinessErrorHandler.handleError(error, 'cancelOrder', this.logger);
        if (mayHaveHappened(error)) this.refresh.refresh();
      },
    });
  }
}
