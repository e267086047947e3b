/*
 * Finds other flights for an order whose fare changed, and leads the user from a chosen flight to
 * a new booking. lookFor has to run first, since it sets the order id for the search and its
 * result supplies the flightsId that book needs. book then checks the fare, asks for consent if
 * there is no receipt, and opens the booking page with the old order's data filled in. searchAgain
 * takes the other way, back to a new search with the same order.
 */
import { DestroyRef, Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EMPTY, catchError, concatMap, filter, switchMap, take } from 'rxjs';
import { PassengerType } from '@app/core/constants/api-enums';
import { FlightOrderDataKeys } from '@app/core/constants/storage-keys';
import { isBusinessError } from '@app/core/http/app-error';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { getLogger } from '@app/core/logging/logger';
import { PageDataService } from '@app/core/session/page-data.service';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { FlightSearchHttpService } from '../../search/flight-search-http.service';
import { isTaxed } from '../../shared/fees';
import type { FlightInfo } from '../../shared/flight-records';
import type { FlightOrderDetail, ResearchPageData } from '../../shared/order-records';
import { confirmNoReceipt } from '../../shared/purchase-external-confirm/confirm-no-receipt';
import { FlightOrderPaymentHttpService } from '../flight-order-payment-http.service';
import { OrderDetailVariant } from './order-detail-variant';
import { OrderDetailService } from './order-detail.service';
import { OrderOperationsService } from './order-operations.service';

/**
 * If an order was cancelled because its fare had changed, the gateway offers other flights for the same trip.
 * Their records may lack the cities and the taxes of a child, so this function adds those of the order.
 */
export function withOrderData(flight: FlightInfo, { routes, passengers }: FlightOrderDetail): FlightInfo {
  // Takes the cities from the first segment of the first route, so the order must have at least
  // one of each.
  const { departureCityCode, departureCityName, arrivalCityCode, arrivalCityName } = routes[0].segments[0];
  const { departure, arrival } = flight;
  const child = passengers.find(({ passengerType }) => passengerType === PassengerType.Child);
  // The first ticket of the first child stands for all children. Without a child, or without fees
  // on that ticket, this is undefined and the flight keeps its own childTax.
  const lostTicket = child?.flightOrderTicketBos[0]?.feeInfo;
  // Builds a copy, so the flight in the search result stays as it was. A blank city is replaced as
  // well as a missing one, because of the || operator. The ticket's child fees are used only if
  // isTaxed is false for the flight's adult tax.
  return {
    ...flight,
    departure: {
      ...departure,
      cityCode: departure.cityCode || departureCityCode,
      cityName: departure.cityName || departureCityName,
    },
    arrival: {
      ...arrival,
      cityCode: arrival.cityCode || arrivalCityCode,
      cityName: arrival.cityName || arrivalCityName,
    },
    childTax:
      lostTicket && !isTaxed(flight.adultTax)
        ? { airportFee: lostTicket.airportFee, oilFee: lostTicket.oilFee }
        : flight.childTax,
  };
}

/** Offers replacement flights for an order that was cancelled because its fare had changed. */
@Injectable()
export class ReplacementService {
  private readonly state = inject(OrderDetailService);
  private readonly operations = inject(OrderOperationsService);
  private readonly loading = inject(LoadingService);
  private readonly http = inject(FlightOrderPaymentHttpService);
  private readonly searchHttp = inject(FlightSearchHttpService);
  private readonly orderDetailVariant = inject(OrderDetailVariant);
  private readonly pageData = inject(PageDataService);
  private readonly alert = inject(AlertService);
  private readonly windows = inject(PopWindowService);
  /**
   * book runs after construction, outside the injection context, so takeUntilDestroyed needs this
   * reference passed to it.
   */
  private readonly destroyRef = inject(DestroyRef);
  private readonly logger = getLogger('OrderDetailsPageComponent');

  private orderId = '';
  /**
   * The callback reads orderId when a load starts, not when this field is created.
   */
  private readonly found = new LoadedRecord(() => this.http.searchAlternativeFlights(this.orderId), {
    onError: error => this.state.handleError(error, 'queryAlerterFlights'),
  });
  /**
   * Code-share flights are left out. The list is empty until a result has arrived.
   */
  readonly flights = computed(() => (this.found.value()?.flights ?? []).filter(flight => !flight.codeShare));
  /**
   * Whether the order was cancelled because its fare had changed. Never reset: a cancelled order doesn't
   * become valid again.
   */
  readonly isPriceInvalid = signal(false);

  lookFor(orderId: string): void {
    this.isPriceInvalid.set(true);
    // Must be set before the load below, which reads it.
    this.orderId = orderId;
    // A result that is already there is kept, so repeated calls don't search again. While there is
    // none, a further call starts another search.
    if (!this.found.value()) this.found.load();
  }

  book(flightInfo: FlightInfo): void {
    const order = this.state.order();
    // The id of the whole search result, not of one flight. The fare check needs it together with
    // the flight's id and the id of its first bunk, and if one of them is missing the tap does
    // nothing.
    const flightsId = this.found.value()?.id;
    const bunkId = flightInfo.bunks?.[0]?.id;
    if (!order || !flightsId || !bunkId) return;
    const key = { bunkId, flightId: flightInfo.id, flightsId, ignoreOverrunCheckForRecommendPrice: false };
    this.loading
      .cover('正在验价...', this.searchHttp.searchBunkDetail(key))
      .pipe(
        catchError((error: unknown) => {
          this.logger.warn('validateBunkPrice', error);
          // The HTTP interceptors have already shown all errors except business errors.
          if (isBusinessError(error)) {
            void this.alert.showAlertWithSingleButton({ message: escapeHtml(error.message) });
          }
          // Ends the chain without a value, so after a failed fare check neither the receipt
          // question nor the booking page appears.
          return EMPTY;
        }),
        // Some fares come without an itinerary receipt (行程单), so the user must agree first.
        concatMap(async bunk => ((await confirmNoReceipt(this.windows, bunk, false)) ? bunk : undefined)),
        filter(bunk => !!bunk),
        switchMap(bunk => {
          // Uses the order as it was at the tap, even if the page has reloaded it since.
          const data: ResearchPageData = {
            bunk,
            flightsId,
            flightInfo: withOrderData(flightInfo, order),
            order,
          };
          // Only the first path counts. Without take(1), a later value would store the data and
          // open the page again.
          return this.orderDetailVariant.fillOrderPath.pipe(
            take(1),
            switchMap(async path => this.operations.open(FlightOrderDataKeys.research, data, path)),
          );
        }),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe();
  }

  searchAgain(): void {
    const order = this.state.order();
    if (!order) return;
    // The isResearch mark sets this data apart from that of book, which is stored under the same
    // key but carries a bunk and a flight. The time is in milliseconds.
    const data: ResearchPageData = { isResearch: true, order, since: Date.now() };
    this.pageData
      .set(FlightOrderDataKeys.research, data)
      .subscribe(() => this.orderDetailVariant.searchAgain());
  }
}
