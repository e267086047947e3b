/*
 * Wraps the content of a refund page with what depends on the order alone. The terms appear once
 * the order has a hotel with room information, and they use the frozen time of the service.
 */
import { Component, inject } from '@angular/core';
import { LoadedRecordComponent } from '@app/shared/ui/loaded-record/loaded-record.component';
import { IntHotelRefundService } from './int-hotel-refund.service';
import { CancellationTermsComponent } from './cancellation-terms.component';

/** The common parts of the refund pages: loading state, deadline warning and cancellation terms. */
@Component({
  selector: 'app-refund-frame',
  imports: [LoadedRecordComponent, CancellationTermsComponent],
  template: `
    <app-loaded-record [record]="refund.record" />
    @if (refund.isOverTime()) {
      <p class="warning">
        已超过酒店允许退订时限，我们会尽量沟通退房，但可能会退订失败或产生额外手续费，请谅解
      </p>
    }
    <ng-content />
    @if (refund.order()?.hotel?.roomInfo; as room) {
      <app-cancellation-terms [terms]="room" [now]="refund.now()" />
    }
  `,
  styleUrl: '../../../hotel/orders/refund/refund-pages.scss',
})
export class RefundFrameComponent {
  /**
   * Not provided here: this must be the instance of the surrounding page, or the frame would load
   * and show an order of its own.
   */
  protected readonly refund = inject(IntHotelRefundService);
}
