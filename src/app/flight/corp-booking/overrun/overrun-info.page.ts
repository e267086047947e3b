import { Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { type Observable, firstValueFrom, forkJoin, map, of } from 'rxjs';
import { orderWithoutServiceFee } from '@app/booking/service-fee';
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
import { needsReasons, violationsOf, hasAllReasons, policyCheckOf } from '../../shared/policy-violations';
import { FeeFootComponent } from '@app/shared/ui/fee-detail/fee-foot.component';
import { FillOrderPassengers } from '../../booking/fill-order/fill-order-passengers';
import { FlightFillOrderFeeService } from '../../booking/fill-order/flight-fill-order-fee.service';
import { FlightFillOrderService } from '../../booking/fill-order/flight-fill-order.service';
import { FlightPlaceOrderService } from '../../booking/fill-order/flight-place-order.service';
import { BookingConflictService } from '../../booking/fill-order/booking-conflict.service';
import { OverrunCardComponent } from '../../booking/fill-order/overrun-card.component';
import { askReasons } from '../../booking/fill-order/reason-window';
import { TripsHeadComponent } from '../../booking/fill-order/trips-head.component';
import { isTooEarly, seatsLeft } from '../../shared/chosen-trips';
import type { FlightRouteInfo } from '../../shared/flight-records';
import { FlightOverrunCheckService } from '../fill-order/flight-overrun-check.service';
import { LowPriceConfirmComponent } from './low-price-confirm.component';
import { OfferTermsService } from './offer-terms.service';
import { type LowPriceOffer, type Offers, isLowPriceDone, offersOf, reasonsFor, requestWith } from './offers';

/** The data that the booking form passes to this page in memory. */
export interface OverrunParams {
  overrunInfo: FlightTravellerPolicyCheck[];
  bookingParams: FlightBookingRequest;
  flightRoutes: readonly FlightRouteInfo[];
  policyConfig: FlightPolicyImplementMixed;
}

const soldOut = 1;
const brokenOf = (checks: readonly FlightTravellerPolicyCheck[]) => checks.filter(({ overrun }) => overrun);

/**
 * Shows how the chosen flights violate the travel policy. The user switches to a cheaper flight or gives
 * reasons, then orders.
 */
@Component({
  selector: 'app-overrun-info',
  imports: [
    FeeFootComponent,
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
    <ion-header><app-trips-head [trips]="flightRoutes()" /></ion-header>
    <ion-content>
      <app-overrun-card [reasons]="reasons()"
        ><app-passenger-overrun-info
          [overrunInfo]="checks()"
          [recommendPriceInfoList]="offers()"
          [isOverrunValid]="isOverrunValid()"
          [needsReasons]="needsReasons()"
          (showReasonModal)="showOverrunReason()"
          (changeFlight)="onChangeFlight($event)"
      /></app-overrun-card>
    </ion-content>
    <ion-footer>
      <app-fee-foot [total]="total()" [hasDetails]="false">
        <ion-button (throttleClick)="onPlaceOrder()">下一步</ion-button>
      </app-fee-foot>
    </ion-footer>
  `,
  providers: [OfferTermsService],
})
export class OverrunInfoPage {
  private readonly logger = getLogger('OverrunInfoPage');
  private readonly order = inject(FlightFillOrderService);
  private readonly fees = inject(FlightFillOrderFeeService);
  private readonly placeOrder = inject(FlightPlaceOrderService);
  private readonly conflicts = inject(BookingConflictService);
  private readonly search = inject(FlightSearchHttpService);
  private readonly terms = inject(OfferTermsService);
  private readonly overrun = inject(FlightOverrunCheckService);
  private readonly passengers = inject(FillOrderPassengers);
  private readonly windows = inject(PopWindowService);
  private readonly loading = inject(LoadingService);
  private readonly alert = inject(AlertService);

  private readonly params = inject(ActivatedRoute).snapshot.queryParams as OverrunParams;
  protected readonly checks = signal(brokenOf(this.params.overrunInfo));
  protected readonly flightRoutes = signal(this.params.flightRoutes);
  protected readonly offers = signal(offersOf(this.checks(), this.params.flightRoutes.length));
  /**
   * The total for the current flights. It changes when the user switches to a cheaper flight. Undefined if the
   * service fee can't be loaded, and the user has agreed to order without knowing it.
   */
  protected readonly total = signal(this.fees.totalFee());
  private readonly given = signal<OverrunReasonTexts>({});

  private readonly violations = computed(() => {
    const found = violationsOf(this.checks());
    return { ...found, isLowPriceViolation: found.isLowPriceViolation && !isLowPriceDone(this.offers()) };
  });
  protected readonly reasons = computed(() => reasonsFor(this.violations(), this.given()));
  protected readonly isOverrunValid = computed(() =>
    hasAllReasons(this.violations(), this.params.policyConfig, this.reasons()),
  );
  protected readonly needsReasons = computed(() => needsReasons(this.violations(), this.params.policyConfig));

  protected onPlaceOrder(): void {
    if (!this.isOverrunValid()) {
      void this.showOverrunReason();
      return;
    }
    const request = requestWith(this.params.bookingParams, this.offers(), this.reasons());
    const searchedAt = this.order.search()?.startedAt;
    const placement = { request, trips: this.flightRoutes(), searchedAt };
    this.placeOrder.attempt(
      of(true),
      this.conflicts.checkConflicts(placement),
      placement,
      this.order.destroyed$,
    );
  }

  /**
   * Asks for the reasons for exceeding the travel policy. Closing the window without a choice clears the
   * earlier reasons.
   */
  protected async showOverrunReason(): Promise<void> {
    const { policyConfig } = this.params;
    const given = await askReasons(this.windows, policyConfig, this.violations(), this.reasons());
    this.given.set(given ?? {});
  }

  protected async onChangeFlight(trip: number): Promise<void> {
    const offer = this.offers()[trip];
    if (!offer) return;
    const { data: isWanted } = await this.windows.show<boolean>({
      component: LowPriceConfirmComponent,
      componentProps: { recommendPriceInfo: offer },
    });
    if (isWanted) await this.takeOffer(trip, offer);
  }

  private async takeOffer(trip: number, offer: LowPriceOffer): Promise<void> {
    const message = '请稍等，系统正在为您预订低价航班';
    await this.loading.show({ message });
    try {
      const taken = await this.load(offer);
      if (!taken) {
        this.offers.set(this.settled(trip, { selected: false, tips: '最低价已售完，按原航班预订' }));
        return;
      }
      const trips = replaced(this.flightRoutes(), trip, taken);
      const [outbound, back] = trips.map(one => one.flightInfo);
      if (back && isTooEarly(back.departure.dateTime, outbound.arrival.dateTime)) {
        const refusal = '该低价航班与您的另一段行程时间冲突，行程保持不变';
        return await this.alert.showAlertWithSingleButton({ message: refusal });
      }
      if (!(await this.terms.areMet(taken, message))) return;
      const offers = this.settled(trip, { selected: true, tips: '已为您更换差标内最低价航班' });
      const [total, checks] = await firstValueFrom(
        forkJoin([this.fees.quote(trips), this.checkPolicy(offers)]),
      );
      if (total === undefined && !(await this.confirmUnknownTotal())) return;
      this.total.set(total);
      this.checks.set(checks);
      this.flightRoutes.set(trips);
      this.offers.set(offers);
    } catch (error) {
      this.logger.warn('takeOffer', error);
      if (!isBusinessError(error)) return;
      await this.alert.showAlertWithSingleButton({ message: escapeHtml(error.message) });
    } finally {
      await this.loading.dismiss();
    }
  }

  /** Asks only once: if there was no total before, the user has agreed to that in the booking form. */
  private async confirmUnknownTotal(): Promise<boolean> {
    if (this.total() === undefined) return true;
    await this.loading.dismiss();
    return this.alert.confirm({ message: orderWithoutServiceFee, okText: '继续' });
  }

  private async load({ flightsId, flightId, bunkId }: LowPriceOffer): Promise<FlightRouteInfo | undefined> {
    try {
      const found$ = this.search.getFlightBunkDetail({ flightsId, flightId, bunkId });
      const { bunkInfo: bunk, flightInfo } = await firstValueFrom(found$);
      const isEnough = seatsLeft(bunk) >= this.params.bookingParams.passengers.length;
      return isEnough ? { flightsId, bunk, flightInfo } : undefined;
    } catch (error) {
      if (isBusinessError(error) && error.code === soldOut) return undefined;
      throw error;
    }
  }

  private settled(trip: number, end: Pick<LowPriceOffer, 'selected' | 'tips'>): Offers {
    return replaced(this.offers(), trip, { ...this.offers()[trip]!, ...end, ignore: true });
  }

  /**
   * Loads the policy violations that remain after the user has switched to cheaper flights on this page. Only
   * these violations need a reason.
   */
  private checkPolicy(offers: Offers): Observable<FlightTravellerPolicyCheck[]> {
    const { routes } = requestWith(this.params.bookingParams, offers, {});
    return this.overrun
      .checkOverrun(policyCheckOf(this.passengers.selectedPassengers(), routes))
      .pipe(map(result => (result.wasOverrun ? brokenOf(result.overrunInfo) : [])));
  }
}
