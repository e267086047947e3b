import { AsyncPipe } from '@angular/common';
import { Component, computed, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { tripTypeText } from '@app/shared/format/flight/flight-labels';
import { BankCnNamePipe } from '@app/shared/format/pipes/bank-cn-name.pipe';
import { BudgetNamePipe } from '@app/shared/format/pipes/budget-name.pipe';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { DesensitizationTextComponent } from '@app/shared/ui/desensitization-text/desensitization-text.component';
import { FoldingSectionComponent } from '@app/shared/ui/order-blocks/folding-section.component';
import { OrderRowComponent } from '@app/shared/ui/order-blocks/order-row.component';
import type { FlightOrderPassenger, FlightOrderTicket } from '../order-records';

interface ShownTicket extends Partial<Pick<FlightOrderTicket, 'netCheckInStatus' | 'seatNo'>> {
  status?: string;
}

export interface OrderTraveller extends Pick<
  FlightOrderPassenger,
  | 'passengerName'
  | 'belongedDeptName'
  | 'docType'
  | 'docNo'
  | 'docNoCiphertext'
  | 'verifyIdentityBankCode'
  | 'budgetUnitCode'
> {
  /**
   * The name that the page shows above the passenger's document, if it isn't `passengerName`. On flights
   * abroad it is the Chinese name, while `passengerName` is the English one on the ticket.
   */
  cardName?: string;
  /** The passenger's tickets, one for each trip of the order. Empty if there are none yet. */
  flightOrderTicketBos: readonly ShownTicket[];
}

/** The passengers of an order: only their names, or a card for each that opens the details. */
@Component({
  selector: 'app-order-travellers',
  imports: [
    AsyncPipe,
    BankCnNamePipe,
    BudgetNamePipe,
    DesensitizationTextComponent,
    DictValuePipe,
    FoldingSectionComponent,
    OrderRowComponent,
    ThrottleClickDirective,
  ],
  templateUrl: './order-travellers.component.html',
  styleUrl: './order-travellers.component.scss',
})
export class OrderTravellersComponent<T extends OrderTraveller = OrderTraveller> {
  readonly passengers = input.required<readonly T[]>();
  readonly isRoundTrip = input(false);
  /** Whether to show the bank of the official card (公务卡) and the paying unit. True for government orders. */
  readonly isGov = input(false);
  /**
   * Whether the page shows the status of each ticket. Needed if the tickets have different statuses: the
   * status of the order is then just 多状态.
   */
  protected readonly haveDifferentStatuses = computed(
    () =>
      new Set(this.passengers().flatMap(one => one.flightOrderTicketBos.map(ticket => ticket.status))).size >
      1,
  );
  readonly show = output<T>();

  /** The words before 客票 and 值机. Empty if the passenger has a single ticket for a one-way trip. */
  protected tripName(index: number, count: number): string {
    if (this.isRoundTrip()) return tripTypeText(true, index);
    return count > 1 ? `第${index + 1}程` : '';
  }
}
