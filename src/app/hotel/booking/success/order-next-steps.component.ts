import { Component, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { type Observable, catchError, map, of, switchMap } from 'rxjs';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { getLogger } from '@app/core/logging/logger';
import { HotelOrderAuditHttpService } from '../../hotel-order-audit-http.service';

/**
 * Lists what a paid order still waits for. If that is nothing, shows the phone number of the customer
 * service.
 */
@Component({
  selector: 'app-order-next-steps',
  template: `
    @if (tips()?.length) {
      <p>订单已支付成功，需完成以下流程后确认订单：</p>
      @for (tip of tips(); track $index) {
        <p>{{ tip }}</p>
      }
    } @else {
      @if (notice()) {
        <p>{{ notice() }}</p>
      }
      @if (serviceNumber(); as number) {
        <p>
          客服电话:<a class="mvr-nowrap" [href]="'tel:' + number">{{ number }}</a>
        </p>
      }
    }
  `,
})
export class OrderNextStepsComponent {
  private readonly logger = getLogger('OrderNextSteps');
  private readonly audits = inject(HotelOrderAuditHttpService);
  /**
   * The id of the order if the user has just paid it. Otherwise undefined, for example after a cancellation:
   * only a paid order has next steps.
   */
  readonly paidOrder = input<string>();
  readonly notice = input<string>();
  protected readonly tips = toSignal(
    toObservable(this.paidOrder).pipe(
      switchMap(orderId => (orderId ? this.getTips(orderId) : of(undefined))),
    ),
  );
  protected readonly serviceNumber = toSignal(inject(CommonInfoService).getServiceNumber());

  private getTips(orderId: string): Observable<string[] | undefined> {
    return this.audits.getAuditInfo(orderId).pipe(
      map(info => info?.auditTips),
      // After a failed request, the page shows `notice` instead of the steps. The HTTP interceptors have
      // already shown the error, unless it is a business error.
      catchError((error: unknown) => {
        this.logger.warn('getAuditInfo', error);
        return of(undefined);
      }),
    );
  }
}
