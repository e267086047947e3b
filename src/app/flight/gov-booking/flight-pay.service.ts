import { Injectable, inject } from '@angular/core';
import { EMPTY, type Observable, defer, finalize, map, of, switchMap, take, tap } from 'rxjs';
import { EmployeeHttpService } from '@app/auth/employee-http.service';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { type BizType, PayMode, TravelType } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { LoadingService } from '@app/core/feedback/loading.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { CreditPayUtils } from '@app/shared/format/credit-pay-utils';
import type { FlightOrderDetail } from '../shared/order-records';

/**
 * Finds out whether the organisation or the user pays for an order. The organisation may change that after
 * the booking.
 */
@Injectable({ providedIn: 'root' })
export class FlightPayService {
  private readonly employees = inject(EmployeeHttpService);
  private readonly info = inject(CommonInfoService);
  private readonly alert = inject(AlertService);
  private readonly loading = inject(LoadingService);
  private readonly logger = getLogger('FlightPayService');

  /** Loads the employee's current record, which says how their orders are paid. */
  getPayMode(bizType: BizType): Observable<PayMode> {
    return this.employees
      .getEmployeeInfo()
      .pipe(map(employee => CreditPayUtils.getPayMode(bizType, employee)));
  }

  /**
   * Emits how the order has to be paid now. If the organisation has switched to personal payment since the
   * booking, a paying unit no longer proves the right to the government fare. An order with a paying unit
   * then can't be paid in the app: an alert says so, and no value is emitted.
   */
  getCurrentPayMode(order: FlightOrderDetail): Observable<PayMode> {
    if (order.travelType !== TravelType.OnBusiness) return of(order.payMode);
    return this.loadPayMode().pipe(
      switchMap(mode => {
        const hasUnit = order.passengers.some(passenger => !!passenger.budgetUnitCode);
        if (mode !== PayMode.Personally || !hasUnit) return of(mode);
        this.showChange();
        return EMPTY;
      }),
    );
  }

  /** Shows an overlay if the response is slow, so that the tap on "支付" doesn't seem lost. */
  private loadPayMode(): Observable<PayMode> {
    return defer(() => {
      this.loading.showIfSlow({ message: '正在校验订单' });
      return this.getPayMode('Flight');
    }).pipe(
      tap({ error: error => BusinessErrorHandler.handleError(error, 'getPayMode', this.logger) }),
      finalize(() => void this.loading.dismiss()),
    );
  }

  private showChange(): void {
    this.info
      .getServiceNumber()
      .pipe(take(1))
      .subscribe(number => {
        const message = `因单位政策调整，您的订单支付方式已变更，请联系客服[${escapeHtml(number)}]支付或取消订单重新预订`;
        void this.alert.showAlertWithSingleButton({ message });
      });
  }
}
