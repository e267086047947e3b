/*
 * Shows the flights that can be refunded or changed, collects the user's ticks and new dates, and
 * sends the request. The stored order supplies the ticked passengers, the reason and the routes.
 * `routes` is a writable copy of these routes: taps replace it, and the chosen flights, the state
 * of the button and the confirmation text are derived from it. On sending, AfterSalesRequests gets
 * callbacks that build the request, load the order again, check it, word the terms and open the
 * result page.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import type { Observable } from 'rxjs';
import { AfterSalesRequests } from '@app/booking/after-sales-requests';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { FlightDatePickerService } from '@app/flight/shared/flight-date-picker.service';
import { FlightOperateType } from '@app/policy/corp-product-policy.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { isPastAt, todayAt } from '@app/shared/format/dates/day-at-place';
import { dateText } from '@app/shared/format/dates/day-text';
import { OneAtATime } from '@app/shared/format/one-at-a-time';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { RouteNamePipe } from '@app/shared/format/pipes/route-name.pipe';
import type { AirportRecord } from '@app/shared/resources/records';
import { IntAirportResourceService } from '@app/shared/resources/int-airport-resource.service';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import {
  buildChangeApplyRequest,
  buildReturnApplyRequest,
  chosenPassengersOf,
  collectSelectedSegments,
  isRequestPossible,
  eligibleRoutes,
  ticketNameIn,
  toggleRoute,
} from '../after-sales-rules';
import { IntFlightOrderProcessHttpService } from '@app/int-flight/int-flight-order-process-http.service';
import { IntFlightOrderQueryHttpService } from '@app/int-flight/int-flight-order-query-http.service';
import type {
  IntFlightOrderDetail,
  IntFlightOrderEnd,
  IntFlightOrderSegment,
} from '@app/int-flight/order-records';
import { changeTerms, refundTerms } from '../agreed-terms';
import { IntFlightAfterSalesState } from '../int-flight-after-sales-state.service';
import { StepHeadComponent } from '../step-head.component';

/**
 * The page on which the user chooses what to refund or change, and sends the request. A refund is for whole
 * routes, a change for single flights.
 */
@Component({
  selector: 'app-int-flight-select-segment',
  imports: [
    FormatDatePipe,
    IonButton,
    IonContent,
    IonFooter,
    IonTextarea,
    RouteNamePipe,
    StepHeadComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './int-flight-select-segment.page.html',
  styleUrl: './int-flight-select-segment.page.scss',
  providers: [IntFlightAfterSalesState],
})
export class IntFlightSelectSegmentPage {
  private readonly logger = getLogger('IntFlightSelectSegmentPage');
  private readonly afterSales = inject(IntFlightAfterSalesState);
  private readonly requests = new AfterSalesRequests();
  private readonly process = inject(IntFlightOrderProcessHttpService);
  private readonly query = inject(IntFlightOrderQueryHttpService);
  private readonly datePicker = inject(FlightDatePickerService);
  private readonly router = inject(RouterService);
  /**
   * True for a voluntary refund (自愿退票), for which the airline charges its usual fee. For an involuntary one,
   * such as after a cancelled flight, the airline first decides about the fee.
   *
   * After a reload, `queryParams` contains text instead of a boolean.
   */
  private readonly isVoluntary =
    String(inject(ActivatedRoute).snapshot.queryParams['voluntary'] ?? true) === 'true';

  /** The order contains no time zones. They come from the countries of these airports. */
  private readonly airports = toSignal(inject(IntAirportResourceService).allAirports());

  protected readonly title = this.afterSales.title;
  protected readonly isChange = this.afterSales.type === FlightOperateType.TicketChange;
  /**
   * Free text for customer service. It is optional: isApplyDisabled ignores it, and an empty text
   * is sent as it is.
   */
  protected readonly changeRequirement = signal('');
  protected readonly steps = new OneAtATime();

  /**
   * Empty until the order is read, so the signals derived from it start empty, too.
   */
  private readonly passengers = computed(() => chosenPassengersOf(this.afterSales.order()));
  private readonly passengerIds = computed(() => this.passengers().map(({ passengerId }) => passengerId));
  protected readonly names = computed(() =>
    this.passengers().map(passenger => ticketNameIn(this.afterSales.order()!, passenger)),
  );
  /**
   * The tickets of the first ticked passenger decide which flights are listed. When the order
   * arrives, the list is computed again with nothing ticked. A route without valid flights stays
   * as an empty entry, so that the indexes, and thus "第2程" in the refund terms, still match the
   * order.
   */
  protected readonly routes = linkedSignal(() =>
    eligibleRoutes(this.afterSales.order()?.routes ?? [], this.passengers().at(0)),
  );
  private readonly chosen = computed(() => collectSelectedSegments(this.routes()));
  /**
   * The missing date counts only for a change. Flights ticked for a refund have no new date, so
   * `status` is true for them as well and would block each refund.
   */
  protected readonly isApplyDisabled = computed(
    () => !this.chosen().segments.length || (this.isChange && this.chosen().status),
  );

  constructor() {
    // A stored order isn't enough here: without a ticked passenger there is nobody to send a
    // request for, for example if the page is opened directly.
    void this.afterSales.leaveUnlessReady(order => chosenPassengersOf(order).length > 0);
  }

  /**
   * True if one of the flights has departed. Users who have missed it, or whose flight was cancelled, can still
   * request a refund or a change: the gateway knows whether they were on board.
   */
  protected hasDeparted(flights: readonly IntFlightOrderSegment[]): boolean {
    return flights.some(({ departure }) =>
      isPastAt(this.airportOf(departure), dateText(departure.dateTime, 'YYYY-MM-DD HH:mm')),
    );
  }

  protected selectRoute(index: number): void {
    // With three unticked routes, a tap on index 1 ticks the second and third. A further tap on
    // index 1 leaves only the third ticked.
    this.routes.update(routes => toggleRoute(routes, index));
  }

  protected selectSegment(segment: IntFlightOrderSegment): void {
    // Unticking keeps the chosen date, so it is back when the flight is ticked again. Until then
    // collectSelectedSegments leaves the flight out.
    this.modify(segment, { isSelected: !segment.isSelected });
  }

  protected async openCalendar(segment: IntFlightOrderSegment): Promise<void> {
    // The current day at the departure airport can differ from the day on the user's device.
    const today = todayAt(this.airportOf(segment.departure));
    const changeDate = await this.datePicker.pick(segment.changeDate, { today });
    // Without a picked date, the earlier one stays. Picking a date doesn't tick the flight.
    if (changeDate) this.modify(segment, { changeDate });
  }

  protected placeApplication(): void {
    void this.steps.run(() => this.send());
  }

  /**
   * Returns an empty object while the airports are loading or if the code is unknown, so callers
   * must not rely on any field.
   */
  private airportOf({ airportCode }: IntFlightOrderEnd): AirportRecord | Record<string, never> {
    return this.airports()?.find(({ code }) => code === airportCode) ?? {};
  }

  /**
   * Changes one flight, found by its id in any of the routes.
   */
  private modify(
    { segmentId }: IntFlightOrderSegment,
    change: Pick<IntFlightOrderSegment, 'isSelected' | 'changeDate'>,
  ): void {
    // Builds new objects instead of changing the old ones, because a signal notifies its readers
    // only if it gets a different value. Other flights keep their objects.
    this.routes.update(routes =>
      routes.map(route => ({
        ...route,
        segments: route.segments?.map(one => (one.segmentId === segmentId ? { ...one, ...change } : one)),
      })),
    );
  }

  /**
   * Sends the request for the current choices. Errors end in the catch block, which is why
   * placeApplication doesn't wait for the result.
   */
  private async send(): Promise<void> {
    const { title: name } = this;
    const passengerIds = this.passengerIds();
    const { orderId, orderUrl, type } = this.afterSales;
    const segmentIds = this.chosen().segments.map(({ segmentId }) => segmentId);
    // Read once before sending, so that the terms describe the choices at the moment of the tap.
    const [names, routes] = [this.names(), this.routes()];
    try {
      await this.requests.send<IntFlightOrderDetail | null, unknown>({
        orderId,
        orderUrl,
        name,
        message: `正在为您提交${name}申请...`,
        // A function, so the request is built only when it is called and not while these options
        // are put together.
        request: () => (this.isChange ? this.changeOrder() : this.returnOrder(segmentIds)),
        loadOrder: options => this.query.queryOrderDetail(orderId, undefined, undefined, options),
        // An order that couldn't be found (null) counts as no longer possible. Otherwise each
        // ticked passenger must still be allowed the operation and have a valid ticket for each
        // chosen flight.
        isStillPossible: order => !!order && isRequestPossible(order, type, passengerIds, segmentIds),
        agreement: {
          order: this.afterSales.order()!,
          // Only the refund terms depend on the order passed in, through its fee rules. The change
          // terms contain no price and need just the names and routes.
          termsOf: order =>
            this.isChange ? changeTerms(names, routes) : refundTerms(names, routes, this.isVoluntary, order),
        },
        // Removes the stored order, but only if it is still the one of this page. Nothing waits
        // for it.
        forget: () => void this.afterSales.forget(),
        // The result page takes its title and tip from `type`, so it has to be in the address.
        showOutcome: () => this.router.pushBeside('operation', { queryParams: { type } }),
      });
    } catch (error) {
      BusinessErrorHandler.handleError(error, this.isChange ? 'changeOrder' : 'returnOrder', this.logger);
    }
  }

  /**
   * `segmentIds` covers the listed flights of each ticked route, because toggleRoute ticks flights
   * together with their route.
   */
  private returnOrder(segmentIds: string[]): Observable<unknown> {
    const { orderId, reason } = this.afterSales;
    const ids = this.passengerIds();
    const request = buildReturnApplyRequest(orderId, ids, reason(), segmentIds, this.isVoluntary);
    return this.process.returnApply(request, undefined, skipErrorPopup());
  }

  private changeOrder(): Observable<unknown> {
    const { orderId, reason } = this.afterSales;
    // Each entry holds a flight's id and its new date. isApplyDisabled stays true as long as one
    // of the dates is missing.
    const { segments } = this.chosen();
    const wish = this.changeRequirement();
    const request = buildChangeApplyRequest(orderId, this.passengerIds(), reason(), segments, wish);
    return this.process.changeApply(request, undefined, skipErrorPopup());
  }
}
