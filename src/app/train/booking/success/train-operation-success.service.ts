/*
 * Connects the shared `PayResultPageState` to train orders. It supplies the order query and
 * `trainOutcome`, and the state object returns the title and outcome that the page displays. The
 * constructor chooses between the two ways to begin, and the remaining methods handle leaving the
 * page.
 */
import { Injectable, inject } from '@angular/core';
import { ActivatedRoute, type UrlTree } from '@angular/router';
import { map } from 'rxjs';
import { PayResultPageState } from '@app/booking/pay-result-page-state';
import { segmentsOf } from '@app/core/navigation/paths';
import { RouterService } from '@app/core/navigation/router.service';
import { OutcomeLeaveService } from '@app/payment/outcome/outcome-leave.service';
import { TrainOrderQueryHttpService } from '../../train-order-query-http.service';
import { withKnownPayment } from '../../orders/known-payment';
import { TrainPagesService } from '../../orders/train-pages.service';
import { isAcceptedRequest, trainOutcome } from './train-outcome';

/** State of the result page. Polls a payment until it has succeeded or failed. */
@Injectable() // provided by the page
export class TrainOperationSuccessService {
  private readonly orders = inject(TrainOrderQueryHttpService);
  private readonly router = inject(RouterService);
  private readonly pages = inject(TrainPagesService);
  private readonly pageLeave = inject(OutcomeLeaveService);

  private readonly result = new PayResultPageState({
    bizType: 'Train',
    detailPath: 'train-detail',
    pollIntervalMs: 1000,
    getOrder: (orderId, options) =>
      this.orders
        .getTrainOrderWithDesensitization(orderId, undefined, undefined, options)
        .pipe(map(withKnownPayment)),
    outcomeOf: trainOutcome,
  });
  readonly outcome = this.result.outcome;
  readonly title = this.result.title;

  constructor() {
    const { queryParams } = inject(ActivatedRoute).snapshot;
    // An accepted change or refund has no payment to wait for, so it isn't followed. Any other
    // status, even a missing one, is.
    if (isAcceptedRequest(queryParams['status'])) this.result.showRequestAccepted();
    else void this.result.follow();
  }

  leaveConfirm(): boolean | UrlTree {
    // Only the first two segments of the current URL are kept, as the path handed to
    // `leaveConfirm`.
    const [tabs, userKind] = segmentsOf(this.router.getCurrentUrl());
    return this.pageLeave.leaveConfirm(`/${tabs}/${userKind}`);
  }

  goHomePage(): void {
    this.result.goHome();
  }

  async showOrderDetail(): Promise<void> {
    // Has to come before the navigation, which would otherwise meet the leave confirmation.
    this.pageLeave.allowLeave();
    await this.pages.showOrder(this.result.orderId);
  }
}
