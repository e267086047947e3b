/*
 * Shows two buttons for a flight order, and a tap on either loads the order's full detail before
 * anything else happens. Both handlers pass a callback to `loadOrder`, which runs the request and
 * keeps both buttons disabled through `isLoading` until it ends. One callback hands the order's
 * routes to the fare rules modal. The other checks the status and the tickets, then either emits
 * the order to the parent or shows a toast.
 */
import { Component, DestroyRef, computed, inject, input, output, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize } from 'rxjs';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { ToastService } from '@app/core/feedback/toast.service';
import { FlightOrderQueryHttpService } from '@app/flight/orders/flight-order-query-http.service';
import { FareRulesModalService } from '@app/flight/shared/fare-rules-modal.service';
import type { FlightOrderDetail } from '@app/flight/shared/order-records';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

/** The buttons below each flight order on the pages 我要改签 and 我要退票. */
@Component({
  selector: 'app-flight-order-operations',
  imports: [ThrottleClickDirective],
  template: `
    <button
      type="button"
      class="mvr-plain-button rules"
      [disabled]="isLoading()"
      (throttleClick)="showRules()"
    >
      查看退改规则
    </button>
    <button type="button" class="mvr-plain-button" [disabled]="isLoading()" (throttleClick)="operate()">
      我要{{ name() }}
    </button>
  `,
  styles: `
    :host {
      display: flex;
      justify-content: space-between;
      margin: 0 16px;
      border-top: 1px solid var(--mvr-line);
    }
    button {
      color: var(--mvr-primary-text);
      font-size: 15px;
    }
    .rules {
      font-size: 13px;
    }
  `,
})
export class FlightOrderOperationsComponent {
  private readonly http = inject(FlightOrderQueryHttpService);
  private readonly toast = inject(ToastService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly rulesModal = inject(FareRulesModalService);
  private readonly logger = getLogger('FlightOrderItemComponent');

  readonly orderId = input.required<string>();
  readonly operation = input.required<'change' | 'return'>();
  /** Emits the order after a tap on 我要改签 or 我要退票, if one of its tickets can be changed or refunded. */
  readonly allowed = output<FlightOrderDetail>();

  protected readonly isLoading = signal(false);
  protected readonly name = computed(() => (this.operation() === 'change' ? '改签' : '退票'));

  protected showRules(): void {
    this.loadOrder(({ routes }) => {
      // Only routes whose first segment has a `bunkPolicy` reach the modal. The `?.` also drops a
      // route without segments. If no route qualifies, the modal gets an empty array.
      void this.rulesModal.showForOrder(routes.filter(({ segments }) => segments[0]?.bunkPolicy));
    });
  }

  protected operate(): void {
    this.loadOrder(order => {
      // This check comes before the one for tickets, so an order in `WaitReview` is never emitted,
      // even if its tickets could be changed.
      if (order.modifyStatus === 'WaitReview') {
        void this.toast.showToast('客服正在处理您的订单，请稍后再试');
      } else if (this.isAllowed(order)) {
        this.allowed.emit(order);
      } else {
        void this.toast.showToast(`没有可${this.operation() === 'change' ? '改签' : '退订'}行程`);
      }
    });
  }

  private isAllowed({ passengers }: FlightOrderDetail): boolean {
    const flag = this.operation() === 'change' ? 'canBeChanged' : 'canBeReturned';
    // One ticket of one passenger is enough: with two passengers, of whom only the second has
    // `canBeChanged`, the result is true. A ticket without `ticketOperation` counts as not
    // allowed, and so does an order without passengers.
    return passengers.some(({ flightOrderTicketBos }) =>
      flightOrderTicketBos.some(ticket => ticket.ticketOperation?.[flag]),
    );
  }

  private loadOrder(use: (order: FlightOrderDetail) => void): void {
    this.isLoading.set(true);
    const answer = this.http.getFlightOrderDetail(this.orderId());
    // `takeUntilDestroyed` keeps a late response from calling `use` after the component is gone,
    // when emitting from an output would throw. `finalize` enables the buttons again after success
    // and failure alike.
    answer
      .pipe(
        takeUntilDestroyed(this.destroyRef),
        finalize(() => this.isLoading.set(false)),
      )
      .subscribe({
        next: use,
        error: (error: unknown) =>
          BusinessErrorHandler.handleError(error, 'getFlightOrderDetail', this.logger),
      });
  }
}
