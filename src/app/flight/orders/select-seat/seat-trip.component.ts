import { AsyncPipe } from '@angular/common';
import { Component, computed, input, output } from '@angular/core';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { FlightHeadingComponent } from '../../shared/flight-view/flight-heading.component';
import type {
  FlightOrderSegment,
  NetCheckInTripStatus,
  TicketNetCheckInStatus,
} from '../../shared/order-records';
import { SeatListComponent } from './seat-list.component';
import { type SeatChoice, firstWishes, groupOf, isOpen, validatedMessage } from './seat-wishes';

/** The seats of one trip: what may be wished for, and what became of earlier wishes. */
@Component({
  selector: 'app-seat-trip',
  imports: [AsyncPipe, DictValuePipe, FlightHeadingComponent, SeatListComponent],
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

  protected readonly tickets = computed(() => this.trip()?.ticketNetCheckInStatus ?? []);
  /** Once everybody has a seat nothing is open any more, but the seats are what one wants to see. */
  protected readonly isShown = computed(
    () => isOpen(this.trip()) || this.tickets().some(ticket => ticket.netCheckInStatus !== 'NotApply'),
  );
  protected readonly message = computed(() => validatedMessage(this.trip()));
  protected readonly group = computed(() => (this.canSelectType() ? undefined : groupOf(this.trip())));

  protected wishesOf({ ticketId }: TicketNetCheckInStatus): readonly string[] {
    return this.choice().byTicket[ticketId] ?? firstWishes;
  }

  protected outcomeOf(ticket: TicketNetCheckInStatus): string {
    const texts: Record<string, string> = {
      NotApply: '订单状态暂不支持申请值机',
      Success: `座位号：${ticket.seatNo ?? ''}`,
      Failed: `失败原因：${ticket.netCheckInFailedReason ?? ''}`,
      Applied: `座位偏好：${ticket.seatRequirements ?? ''}`,
    };
    return texts[ticket.netCheckInStatus] ?? '';
  }
}
