/*
 * Keeps the chosen flights, the offers and the reasons in signals, which start from the navigation
 * params. `violations` follows from the checks and offers, and in turn decides whether reasons are
 * needed and complete. `onChangeFlight` leads through `takeOffer` and `load`, and the flight and
 * its offer change together once the checks there have passed. `onPlaceOrder` combines the
 * original booking params with the current offers and reasons.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { firstValueFrom, of } from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { LoadingService } from '@app/core/feedback/loading.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { isBusinessError } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { PassengerOverrunInfoComponent } from '@app/policy/passenger-overrun-info/passenger-overrun-info.component';
import type { FlightPolicyImplementMixed } from '@app/policy/policy-implement';
import type { FlightTravellerPolicyCheck } from '@app/policy/records';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { replaced } from '@app/shared/format/replaced';
import { FlightSearchHttpService } from '../../search/flight-search-http.service';
import type { FlightBookingRequest, OverrunReasonTexts } from '../../shared/booking-records';
import { needsReasons, violationsOf, hasAllReasons } from '../../shared/policy-violations';
import { FlightFillOrderService } from '../../booking/fill-order/flight-fill-order.service';
import { FlightPlaceOrderService } from '../../booking/fill-order/flight-place-order.service';
import { BookingConflictService } from '../../booking/fill-order/booking-conflict.service';
import { OverrunCardComponent } from '../../booking/fill-order/overrun-card.component';
import { askReasons } from '../../booking/fill-order/reason-window';
import { TripsHeadComponent } from '../../booking/fill-order/trips-head.component';
import { passengerCountsOf } from '../../booking/passenger-rules';
import { isTooEarly, seatLimit } from '../../shared/chosen-trips';
import type { FlightRouteInfo } from '../../shared/flight-records';
import { LowPriceConfirmComponent } from './low-price-confirm.component';
import { OfferTermsService } from './offer-terms.service';
import { type LowPriceOffer, type Offers, isLowPriceDone, offersOf, requestWith } from './offers';

/** The data that the booking form passes to this page in memory. */
export interface OverrunParams {
  overrunInfo: FlightTravellerPolicyCheck[];
  /**
   * Stays as the form built it; `requestWith` puts the accepted flights and reasons into a new
   * request.
   */
  bookingParams: FlightBookingRequest;
  flightRoutes: readonly FlightRouteInfo[];
  policyConfig: FlightPolicyImplementMixed;
}

/**
 * Code of the business error that `load` treats as a missing flight rather than a failure.
 */
const soldOut = 1;

/**
 * Shows how the chosen flights violate the travel policy. The user switches to a cheaper flight or gives
 * reasons, then orders.
 */
@Component({
  selector: 'app-overrun-info',
  imports: [
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    OverrunCardComponent,
    PassengerOverrunInfoComponent,
    ThrottleClickDirective,
    TripsHeadComponent,
  ],
  template: `
    <ion-header><app-trips-head [flightRoutes]="flightRoutes()" /></ion-header>
    <ion-content>
      <app-overrun-card [reasons]="reasons()"
        ><app-passenger-overrun-info
          [overrunInfo]="checks"
          [recommendPriceInfoList]="offers()"
          [isOverrunValid]="isOverrunValid()"
          [needsReasons]="needsReasons()"
          (showReasonModal)="showOverrunReason()"
          (changeFlight)="onChangeFlight($event)"
      /></app-overrun-card>
    </ion-content>
    <ion-footer>
      <div class="mvr-foot">
        <ion-button (throttleClick)="onPlaceOrder()">下一步</ion-button>
      </div>
    </ion-footer>
  `,
  providers: [OfferTermsService],
})
export class OverrunInfoPage {
  private readonly logger = getLogger('OverrunInfoPage');
  private readonly bookingForm = inject(FlightFillOrderService);
  private readonly placeOrder = inject(FlightPlaceOrderService);
  private readonly conflicts = inject(BookingConflictService);
  private readonly search = inject(FlightSearchHttpService);
  private readonly terms = inject(OfferTermsService);
  private readonly windows = inject(PopWindowService);
  private readonly loading = inject(LoadingService);
  private readonly alert = inject(AlertService);

  private readonly params = inject(ActivatedRoute).snapshot.queryParams as OverrunParams;
  /**
   * Passengers within the policy are left out, so they add neither violations nor offers.
   */
  protected readonly checks = this.params.overrunInfo.filter(({ overrun }) => overrun);
  protected readonly flightRoutes = signal(this.params.flightRoutes);
  /**
   * One entry per trip, at the same index as in `flightRoutes`; `undefined` where there is no
   * offer.
   */
  protected readonly offers = signal(offersOf(this.checks, this.params.flightRoutes.length));
  protected readonly reasons = signal<OverrunReasonTexts>({});

  /**
   * The low-price violation falls away once the offers for all trips are marked `ignore`. On a
   * round trip with an offer for the return flight only, accepting it isn't enough: the outbound
   * trip has no offer, so the violation remains and still needs a reason.
   */
  private readonly violations = computed(() => {
    const found = violationsOf(this.checks);
    return { ...found, isLowPriceViolation: found.isLowPriceViolation && !isLowPriceDone(this.offers()) };
  });
  protected readonly isOverrunValid = computed(() =>
    hasAllReasons(this.violations(), this.params.policyConfig, this.reasons()),
  );
  protected readonly needsReasons = computed(() => needsReasons(this.violations(), this.params.policyConfig));

  /**
   * With reasons missing, opens their window and stops; the user has to press the button again
   * afterwards.
   */
  protected onPlaceOrder(): void {
    if (!this.isOverrunValid()) {
      void this.showOverrunReason();
      return;
    }
    // Built anew from the original params at each attempt, so a changed reason or flight doesn't
    // pile up on an earlier one.
    const request = requestWith(this.params.bookingParams, this.offers(), this.reasons());
    const searchedAt = this.bookingForm.search()?.startedAt;
    const submission = { request, flightRoutes: this.flightRoutes(), searchedAt };
    // The conflict check gets the submission just built, since the flights may differ from those
    // chosen in the form.
    this.placeOrder.attempt(
      of(true),
      this.conflicts.checkConflicts(submission),
      submission,
      this.bookingForm.destroyed$,
    );
  }

  /**
   * Asks for the reasons for exceeding the travel policy. Closing the window without a choice clears the
   * earlier reasons.
   */
  protected async showOverrunReason(): Promise<void> {
    const { policyConfig } = this.params;
    // Gets the current violations, from which the low-price one may already be gone, and the
    // reasons given so far.
    const given = await askReasons(this.windows, policyConfig, this.violations(), this.reasons());
    this.reasons.set(given ?? {});
  }

  /**
   * `trip` is the index of the route. Nothing changes unless the window returns true; 否 or a
   * window closed without data leaves the trip as it is.
   */
  protected async onChangeFlight(trip: number): Promise<void> {
    const offer = this.offers()[trip];
    if (!offer) return;
    const { data: isWanted } = await this.windows.show<boolean>({
      component: LowPriceConfirmComponent,
      componentProps: { recommendPriceInfo: offer },
    });
    if (isWanted) await this.takeOffer(trip, offer);
  }

  /**
   * Tries to replace the flight of one trip. Success changes flight and offer; a sold-out flight
   * only marks the offer. After a time conflict, refused terms or an error, both signals stay as
   * they were, so the user can try the offer again.
   */
  private async takeOffer(trip: number, offer: LowPriceOffer): Promise<void> {
    const message = '请稍等，系统正在为您预订低价航班';
    await this.loading.show({ message });
    try {
      const taken = await this.load(offer);
      if (!taken) {
        // Marks the offer as settled though the flight stays: the user was willing to switch, so
        // no reason for the high price is due for this trip.
        this.offers.set(this.withOfferResult(trip, { selected: false, tips: '最低价已售完，按原航班预订' }));
        return;
      }
      // The new combination stays in a local value until the remaining checks pass, so a refusal
      // needs no undoing.
      const flightRoutes = replaced(this.flightRoutes(), trip, taken);
      const [outbound, back] = flightRoutes.map(one => one.flightInfo);
      // Compares the pair after the replacement, so it covers a changed outbound flight as well as
      // a changed return flight. With an outbound arrival at 10:30, a return at 10:00 is refused.
      // A one-way trip has no `back` and skips this.
      if (back && isTooEarly(back.departure.dateTime, outbound.arrival.dateTime)) {
        const refusal = '该低价航班与您的另一段行程时间冲突，行程保持不变';
        return await this.alert.showAlertWithSingleButton({ message: refusal });
      }
      // `areMet` may close the loading overlay to ask the user, and needs `message` to open it
      // again.
      if (!(await this.terms.areMet(taken, message))) return;
      // No `await` stands between the two updates, so the trips shown and the ids that
      // `requestWith` reads from the offer stay in step.
      this.flightRoutes.set(flightRoutes);
      this.offers.set(this.withOfferResult(trip, { selected: true, tips: '已为您更换差标内最低价航班' }));
    } catch (error) {
      this.logger.warn('takeOffer', error);
      // Other errors are only logged here; a business error has a message for the user.
      if (!isBusinessError(error)) return;
      await this.alert.showAlertWithSingleButton({ message: escapeHtml(error.message) });
    } finally {
      // Also runs after the early returns above, so the overlay doesn't outlast a refused switch.
      await this.loading.dismiss();
    }
  }

  /**
   * Fetches the offered flight as it is now. Returns `undefined` if it is sold out, either by the
   * error code or because too few seats are left; other errors go on to `takeOffer`.
   */
  private async load({ flightsId, flightId, bunkId }: LowPriceOffer): Promise<FlightRouteInfo | undefined> {
    try {
      const found$ = this.search.getFlightBunkDetail({ flightsId, flightId, bunkId });
      const { bunkInfo: bunk, flightInfo } = await firstValueFrom(found$);
      const { adultCount, childCount } = passengerCountsOf(this.params.bookingParams.passengers);
      // Infants don't count: two adults with a baby need two seats, so a limit of 1 gives
      // `undefined` and a limit of 2 gives the flight.
      return seatLimit(bunk) < adultCount + childCount ? undefined : { flightsId, bunk, flightInfo };
    } catch (error) {
      if (isBusinessError(error) && error.code === soldOut) return undefined;
      throw error;
    }
  }

  /**
   * Sets `ignore` in both outcomes, which is what `isLowPriceDone` looks for and `requestWith`
   * copies into the segment. Starting from the current signal keeps the results of the other
   * trips. The `!` holds because `onChangeFlight` returns early for a trip without an offer.
   */
  private withOfferResult(trip: number, result: Pick<LowPriceOffer, 'selected' | 'tips'>): Offers {
    return replaced(this.offers(), trip, { ...this.offers()[trip]!, ...result, ignore: true });
  }
}
