/*
 * Collects where the passengers would like to sit and sends these wishes as one request for online
 * check-in. The stored order data goes into the `data` signal, and the trips, the seating types
 * and the current choice are computed from it. The handlers change only the seating type and the
 * wishes. On submit, `seatRequest` turns the choice into one entry per ticket, and the after-sales
 * service receives callbacks that send the request, load the check-in status again and build the
 * result.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { OrderOperation } from '@app/core/constants';
import { ToastService } from '@app/core/feedback/toast.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { OneAtATime } from '@app/shared/format/one-at-a-time';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { FlightUrlsAndKeys } from '../../shared/flight-urls-and-keys';
import { OperationRecords } from '../../shared/operation-records';
import { AfterSalesRequestService } from '../../shared/after-sales-request.service';
import type { NetCheckInStatusResult, SelectSeatParams } from '../../shared/order-records';
import { FlightOrderNetCheckInHttpService } from '../flight-order-net-check-in-http.service';
import { SeatTripComponent } from './seat-trip.component';
import { checkCombineTrip, canSelectType, firstWishes, ticketsToCheckIn, seatRequest } from './seat-wishes';

const seatings = [
  { isTogether: true, name: '坐在一起' },
  { isTogether: false, name: '分开选座' },
];

/** The user asks customer service to check in the passengers, and says where they would like to sit. */
@Component({
  selector: 'app-select-seat',
  imports: [
    CustomBackButtonComponent,
    IonButton,
    IonContent,
    IonFooter,
    SeatTripComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './select-seat.page.html',
  styleUrl: './select-seat.page.scss',
  providers: [AfterSalesRequestService],
})
export class SelectSeatPage {
  private readonly logger = getLogger('SelectSeatPage');
  private readonly keys = inject(FlightUrlsAndKeys).operationKeys;
  private readonly http = inject(FlightOrderNetCheckInHttpService);
  private readonly records = new OperationRecords();
  private readonly router = inject(RouterService);
  private readonly requests = inject(AfterSalesRequestService);
  private readonly toast = inject(ToastService);

  protected readonly seatings = seatings;
  protected readonly data = signal<SelectSeatParams | undefined>(undefined);
  private readonly going = computed(() => this.data()?.netCheckInData.goingTripNetCheckInStatus);
  private readonly back = computed(() => this.data()?.netCheckInData.returnTripNetCheckInStatus);

  protected readonly canSelectType = computed(() => canSelectType(this.going(), this.back()));
  private readonly wantsTogether = signal(true);
  /**
   * The user's wish counts only while the choice is allowed. For a single passenger this is false
   * although `wantsTogether` starts as true, so the wishes by ticket are used.
   */
  protected readonly isTogether = computed(() => this.canSelectType() && this.wantsTogether());
  private readonly common = signal(firstWishes);
  /**
   * The wishes by ticket id, which start empty again when `data` changes, since entries for the
   * former tickets mean nothing for the new ones.
   */
  private readonly byTicket = linkedSignal<unknown, Record<string, readonly string[]>>({
    source: this.data,
    computation: () => ({}),
  });
  private readonly isRoundTrip = computed(() => this.data()?.order.routeType === 'RoundTrip');
  /**
   * The route type is checked as well because `checkCombineTrip` finds no differing ticket when
   * there is no return flight, which alone would not make a round trip.
   */
  private readonly isForBoth = computed(
    () => this.isRoundTrip() && checkCombineTrip(this.going(), this.back()),
  );
  /**
   * An undefined `common` makes `seatRequest` look up each ticket in `byTicket`. A ticket without
   * an entry gets `firstWishes`, whereas one with an empty list is left out of the request.
   */
  protected readonly choice = computed(() => ({
    common: this.isTogether() ? this.common() : undefined,
    byTicket: this.byTicket(),
    isForBoth: this.isForBoth(),
  }));

  /**
   * If one choice counts for both flights, only the outbound trip is listed. The wishes are then
   * stored under the outbound ticket ids, and `seatRequest` finds them for the return tickets
   * through the passenger's id.
   */
  protected readonly trips = computed(() => {
    const out = { trip: this.going(), label: this.isRoundTrip() ? '去程' : '单程' };
    if (this.isForBoth()) return [{ ...out, label: '往返' }];
    return this.isRoundTrip() ? [out, { trip: this.back(), label: '返程' }] : [out];
  });
  /**
   * One open ticket on either flight is enough. Tickets that can't be checked in are skipped
   * later, when the request is built.
   */
  protected readonly canSubmitStatus = computed(() =>
    [this.going(), this.back()].some(trip => ticketsToCheckIn(trip).length > 0),
  );
  private readonly steps = new OneAtATime();
  protected readonly isBusy = this.steps.isBusy;

  /**
   * The tickets are read each time the page shows: the result page can open this same page again with other
   * tickets.
   */
  ionViewWillEnter(): void {
    this.records.get<SelectSeatParams>(this.keys.selectSeat).subscribe(data => this.data.set(data));
  }

  protected selectSeatType(isTogether: boolean): void {
    this.wantsTogether.set(isTogether);
  }

  /**
   * Replaces the whole shared list. While the passengers sit together, an empty list removes every
   * ticket from the request, so `submitSeat` shows its hint instead of sending.
   */
  protected changeCommon(wishes: string[]): void {
    this.common.set(wishes);
  }

  protected changeTicket({ ticketId, wishes }: { ticketId: string; wishes: string[] }): void {
    // The object is copied because a signal compares by reference: changing the old object in
    // place would not update `choice`.
    this.byTicket.update(all => ({ ...all, [ticketId]: wishes }));
  }

  protected async submitSeat(): Promise<void> {
    // The requirements are built once, so that the tickets checked again below are the same ones
    // that are sent.
    const { ticketRequirements, names } = seatRequest(this.going(), this.back(), this.choice());
    if (!ticketRequirements.length) return void this.toast.showToast('请指定乘机需求');
    // `data` is set here: without it there are no tickets, and the check above has already
    // returned.
    const orderId = this.data()!.order.id;
    // Tests a newly loaded status against the tickets of this request. All of them must still be
    // open: if two were requested and one has been closed since, the answer is false.
    const canStillRequestCheckIn = ({
      goingTripNetCheckInStatus,
      returnTripNetCheckInStatus,
    }: NetCheckInStatusResult) => {
      const tickets = [goingTripNetCheckInStatus, returnTripNetCheckInStatus].flatMap(ticketsToCheckIn);
      return ticketRequirements.every(({ ticketId }) => tickets.some(ticket => ticket.ticketId === ticketId));
    };
    await this.steps.run(async () => {
      try {
        await this.requests.send({
          orderId,
          name: '值机',
          message: '正在为您申请代办值机...',
          outcomeUrl: this.router.getRelativePath('success'),
          request: () =>
            this.http.netCheckInApply({ orderId, ticketRequirements }, undefined, skipErrorPopup()),
          loadOrder: options => this.http.getNetCheckInStatus(orderId, undefined, undefined, options),
          // A missing status counts as no longer possible.
          isStillPossible: status => !!status && canStillRequestCheckIn(status),
          // The names come from the request, so a passenger whose wishes were all removed is not
          // listed as applied.
          result: () => ({
            operation: OrderOperation.netCheckInOrder,
            orderId,
            status: 'CHECKIN_SUCCESS',
            appliedPassengers: names.join('、'),
          }),
        });
      } catch (error) {
        BusinessErrorHandler.handleError(error, 'processnetCheckInApplyResult', this.logger);
      }
    });
  }
}
