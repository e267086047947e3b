import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { type AfterSalesRequest, AfterSalesRequests } from '@app/booking/after-sales-requests';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { FlightUrlsAndKeys } from './flight-urls-and-keys';
import { OperationRecords } from './operation-records';
import type { FlightOperationResult } from './order-records';

/** A request for a refund, a change or a check-in. */
interface FlightAfterSalesRequest<Order, Answer> extends Omit<
  AfterSalesRequest<Order, Answer>,
  'forget' | 'orderUrl' | 'showOutcome'
> {
  /** The URL of the result page. */
  outcomeUrl: string;
  result: (answer: Answer) => Omit<FlightOperationResult, 'success'>;
}

/**
 * Sends a refund, change or check-in request once, after the user has agreed to its terms, and opens the
 * result page.
 */
@Injectable() // provided by the pages
export class AfterSalesRequestService {
  private readonly urlsAndKeys = inject(FlightUrlsAndKeys);
  private readonly router = inject(RouterService);
  private readonly pageData = inject(PageDataService);
  private readonly requests = new AfterSalesRequests();
  private readonly records = new OperationRecords();

  /** Sends the request and opens the result page. Fails if the gateway refuses the request. */
  send<Order, Answer>({
    outcomeUrl,
    result,
    ...afterSales
  }: FlightAfterSalesRequest<Order, Answer>): Promise<void> {
    return this.requests.send({
      ...afterSales,
      orderUrl: this.urlsAndKeys.orderUrl(afterSales.orderId),
      forget: () => void this.records.forget(afterSales.orderId),
      showOutcome: async answer => {
        const outcome: FlightOperationResult = { success: true, ...result(answer) };
        await firstValueFrom(this.pageData.set(this.urlsAndKeys.operationKeys.success, outcome));
        return this.router.navigateForward(outcomeUrl);
      },
    });
  }

  showOrder(orderId: string): Promise<boolean> {
    return this.router.backToOrder(this.urlsAndKeys.orderUrl(orderId));
  }
}
