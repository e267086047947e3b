import { Injectable, inject } from '@angular/core';
import { ActivatedRoute, type UrlTree } from '@angular/router';
import { map } from 'rxjs';
import { PayResultVisit } from '@app/booking/pay-result-visit';
import { segmentsOf } from '@app/core/navigation/paths';
import { RouterService } from '@app/core/navigation/router.service';
import { OutcomeVisitService } from '@app/payment/outcome/outcome-visit.service';
import { TrainOrderQueryHttpService } from '../../train-order-query-http.service';
import { withKnownPayment } from '../../orders/known-payment';
import { TrainPagesService } from '../../orders/train-pages.service';
import { isApplied, trainOutcome } from './train-outcome';

/** One visit of the outcome page; it follows a payment that is not settled yet. */
@Injectable() // provided by the page
export class TrainOperationSuccessService {
  private readonly orders = inject(TrainOrderQueryHttpService);
  private readonly router = inject(RouterService);
  private readonly pages = inject(TrainPagesService);
  private readonly visit = inject(OutcomeVisitService);

  private readonly result = new PayResultVisit({
    bizType: 'Train',
    segment: 'train-detail',
    askEveryMs: 1000,
    getOrder: (orderId, options) =>
      this.orders
        .getTrainOrderWithDesensitization(orderId, undefined, undefined, options)
        .pipe(map(withKnownPayment)),
    outcomeOf: trainOutcome,
  });
  readonly outcome = this.result.outcome;
  readonly title = this.result.title;

  constructor() {
    if (isApplied(inject(ActivatedRoute).snapshot.queryParams['status'])) this.result.tellTaken();
    else void this.result.follow();
  }

  leaveConfirm(): boolean | UrlTree {
    const [tabs, line] = segmentsOf(this.router.getCurrentUrl());
    return this.visit.leaveConfirm(`/${tabs}/${line}`);
  }

  goHomePage(): void {
    this.result.goHome();
  }

  async showOrderDetail(): Promise<void> {
    this.visit.leadOn();
    await this.pages.showOrder(this.result.orderId);
  }
}
