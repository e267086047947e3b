import { Injectable, inject } from '@angular/core';
import { AlertService } from '@app/core/feedback/alert.service';
import { ErrorType, AppError } from '@app/core/http/app-error';
import { RouterService } from '@app/core/navigation/router.service';
import { FlightLine } from './flight-line';

/** An application whose answer was lost may have been taken: only the order can tell, and a second one must not follow. */
@Injectable()
export class UnansweredService {
  private readonly line = inject(FlightLine);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);

  isLost(error: unknown): boolean {
    return !(error instanceof AppError && error.errorType === ErrorType.business);
  }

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
