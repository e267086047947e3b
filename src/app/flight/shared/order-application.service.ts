import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { type OrderApplication, OrderApplications } from '@app/booking/order-applications';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { FlightLine } from './flight-line';
import { OperationRecords } from './operation-records';
import type { FlightOperationResult } from './order-records';

/** A refund, a change or a check-in that is asked for. */
interface FlightApplication<Order, Answer> extends Omit<
  OrderApplication<Order, Answer>,
  'forget' | 'orderAddress' | 'showOutcome'
> {
  /** Where the outcome is told. */
  outcomeAddress: string;
  result: (answer: Answer) => Omit<FlightOperationResult, 'success'>;
}

/** Sends an application for a flight order once, as the user has agreed to it, and leads to what came of it. */
@Injectable() // provided by the pages
export class OrderApplicationService {
  private readonly line = inject(FlightLine);
  private readonly router = inject(RouterService);
  private readonly pageData = inject(PageDataService);
  private readonly applications = new OrderApplications();
  private readonly records = new OperationRecords();

  /** Fails when the gateway has refused. */
  send<Order, Answer>({
    outcomeAddress,
    result,
    ...application
  }: FlightApplication<Order, Answer>): Promise<void> {
    return this.applications.send({
      ...application,
      orderAddress: this.line.orderAddress(application.orderId),
      forget: () => void this.records.forget(application.orderId),
      showOutcome: async answer => {
        const outcome: FlightOperationResult = { success: true, ...result(answer) };
        await firstValueFrom(this.pageData.set(this.line.operationKeys.success, outcome));
        return this.router.navigateForward(outcomeAddress);
      },
    });
  }

  showOrder(orderId: string): Promise<boolean> {
    return this.router.backToOrder(this.line.orderAddress(orderId));
  }
}
