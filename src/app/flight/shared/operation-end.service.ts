import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { FlightLine } from './flight-line';
import type { FlightOperationResult } from './order-records';

/** Where an application leads once it was sent. */
@Injectable()
export class OperationEndService {
  private readonly line = inject(FlightLine);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly pageData = inject(PageDataService);

  /** Takes an address from before the request: the user may have gone elsewhere since, and has to know all the same. */
  async showOutcome(result: FlightOperationResult, address: string): Promise<void> {
    await firstValueFrom(this.pageData.set(this.line.operationKeys.success, result));
    await this.router.navigateForward(address);
  }

  /** Without an answer it may have been taken all the same: only the order can tell, and a second one must not follow. */
  tell(operation: string, orderId: string): Promise<void> {
    return this.alert.showAlertWithSingleButton({
      message: `未收到${operation}申请的结果，请先查看订单，避免重复申请`,
      okText: '查看订单详情',
      backdropDismiss: false,
      okCallback: () => void this.showOrder(orderId),
    });
  }

  showOrder(orderId: string): Promise<void> {
    return this.router.backToOrder(this.line.orderAddress(orderId));
  }
}
