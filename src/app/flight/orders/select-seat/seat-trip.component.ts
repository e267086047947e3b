import { AsyncPipe } from '@angular/common';
import { Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { person } from 'ionicons/icons';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { FlightHeadingComponent } from '../../shared/flight-view/flight-heading.component';
import type {
  FlightOrderSegment,
  NetCheckInTripStatus,
  TicketNetCheckInStatus,
} from '../../shared/order-records';
import { SeatListComponent } from './seat-list.component';
import {
  type SeatChoice,
  canRequestCheckIn,
  firstWishes,
  groupOf,
  ticketsOf,
  validatedMessage,
} from './seat-wishes';

/**
 * The seats on the outbound or the return flight: preferences to choose, and the results of earlier requests.
 */
@Component({
  selector: 'app-seat-trip',
  imports: [AsyncPipe, DictValuePipe, FlightHeadingComponent, IonIcon, SeatListComponent],
  templateUrl: './seat-trip.component.html',
  styleUrl: './seat-trip.component.scss',
  host: { class: 'mvr-card' },
})
export class SeatTripComponent {
  readonly segment = input.required<FlightOrderSegment>();
  readonly label = input.required<string>();
  readonly index = input(0);
  readonly trip = input<NetCheckInTripStatus | null>();
  readonly canSelectType = input(false);
  readonly choice = input.required<Pick<SeatChoice, 'common' | 'byTicket'>>();
  readonly commonChange = output<string[]>();
  readonly ticketChange = output<{ ticketId: string; wishes: string[] }>();

  protected readonly tickets = computed(() => ticketsOf(this.trip()));
  protected readonly canRequestCheckIn = computed(() => canRequestCheckIn(this.trip()));
  /**
   * Whether the card shows the passengers. Otherwise it only shows why the user can't request check-in for
   * this flight.
   */
  protected readonly hasPassengers = computed(
    () => this.canRequestCheckIn() || this.tickets().some(ticket => ticket.netCheckInStatus !== 'NotApply'),
  );
  protected readonly reason = computed(() => validatedMessage(this.trip()));
  protected readonly group = computed(() => (this.canSelectType() ? undefined : groupOf(this.trip())));

  constructor() {
    addIcons({ person });
  }

  /** Returns the CSS class that colours the icon beside the passenger's name. */
  protected checkSeatStatus(ticket: TicketNetCheckInStatus): 'wished' | 'without' | '' {
    if (!this.canRequestCheckIn() || !ticket.canApplyNetCheckIn) return '';
    return this.wishesOf(ticket).length ? 'wished' : 'without';
  }

  protected wishesOf({ ticketId }: TicketNetCheckInStatus): readonly string[] {
    return this.choice().byTicket[ticketId] ?? firstWishes;
  }

  protected outcomeOf(ticket: TicketNetCheckInStatus): string {
    const texts: Record<string, string> = {
      // "没有可值机的乘客" is about all passengers, so it can't be the reason for a single one.
      NotApply: validatedMessage({ ...this.trip(), passengerOk: true }) || '订单状态暂不支持申请值机',
      Success: `座位号：${ticket.seatNo ?? ''}`,
      Failed: `失败原因：${ticket.netCheckInFailedReason ?? ''}`,
      Applied: `座位偏好：${ticket.seatRequirements ?? ''}`,
    };
    return texts[ticket.netCheckInStatus] ?? '';
  }
}
