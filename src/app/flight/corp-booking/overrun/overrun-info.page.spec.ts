/*
 * Tests what happens on `OverrunInfoPage` after the user has said yes to a cheaper return flight.
 * `takeOffer` builds the page with stubs, runs `onChangeFlight` and reports the offer's state,
 * whether the flight was replaced and whether an alert appeared. The cases vary the departure time
 * and the number of seats left.
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { of } from 'rxjs';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { BookingConflictService } from '../../booking/fill-order/booking-conflict.service';
import { FlightFillOrderService } from '../../booking/fill-order/flight-fill-order.service';
import { FlightPlaceOrderService } from '../../booking/fill-order/flight-place-order.service';
import { FlightSearchHttpService } from '../../search/flight-search-http.service';
import { OfferTermsService } from './offer-terms.service';
import { OverrunInfoPage } from './overrun-info.page';

const flight = (departure: string, arrival: string) => ({
  departure: { dateTime: `2027-01-08 ${departure}` },
  arrival: { dateTime: `2027-01-08 ${arrival}` },
});

/** Opens the page for a round trip with two adults and a baby, and accepts the cheaper return flight. */
async function takeOffer(departure: string, remainNum?: number) {
  const overlays = new FakeOverlays();
  // Only the second route carries this offer, so index 1 is the return trip and index 0 has
  // `undefined`.
  const recommendPriceInfo = { flightsId: 'S', flightId: 'F', bunkId: 'B' };
  const queryParams = {
    overrunInfo: [{ overrun: true, routeOverruns: [{}, { segmentOverruns: [{ recommendPriceInfo }] }] }],
    flightRoutes: [{ flightInfo: flight('08:00', '10:30') }, { flightInfo: flight('18:00', '20:30') }],
    bookingParams: { passengers: ['Adult', 'Adult', 'Infant'].map(passengerType => ({ passengerType })) },
  };
  // The answer to the request for the flight's details. Without `remainNum` the seats don't stand
  // in the way, so the tests of the departure time depend on the time alone.
  const offered = { bunkInfo: { remainNum }, flightInfo: flight(departure, '13:30') };
  // The page provides `OfferTermsService` itself, so a stub in the testing module would be
  // shadowed; it has to be replaced on the component. The empty template spares the test the child
  // components.
  TestBed.overrideComponent(OverrunInfoPage, {
    set: {
      template: '',
      imports: [],
      providers: [{ provide: OfferTermsService, useValue: { areMet: async () => true } }],
    },
  });
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(overlays),
      { provide: ActivatedRoute, useValue: { snapshot: { queryParams } } },
      { provide: PopWindowService, useValue: { show: async () => ({ data: true }) } },
      { provide: FlightSearchHttpService, useValue: { getFlightBunkDetail: () => of(offered) } },
      { provide: FlightFillOrderService, useValue: {} },
      { provide: FlightPlaceOrderService, useValue: {} },
      { provide: BookingConflictService, useValue: {} },
    ],
  });
  // Bracket access reaches the protected members, which the template would otherwise use.
  const page = TestBed.createComponent(OverrunInfoPage).componentInstance;
  await page['onChangeFlight'](1);
  return {
    offer: page['offers']()[1],
    isTaken: page['flightRoutes']()[1].flightInfo === offered.flightInfo,
    hasAlert: overlays.created.some(({ kind }) => kind === 'alert'),
  };
}

// The outbound flight lands at 10:30. A refused flight leaves the offer without a `selected`
// value, unlike a sold-out one, which gets false.
it.each([
  ['after the outbound flight lands replaces the return flight', '11:00', true],
  ['before the outbound flight lands does not replace the return flight', '10:00', false],
])('a cheaper flight that leaves %s', async (_name, departure, expected) => {
  const { offer, isTaken, hasAlert } = await takeOffer(departure);
  expect(offer?.selected ?? false).toBe(expected);
  expect(isTaken).toBe(expected);
  expect(hasAlert).toBe(!expected);
});

// The baby takes no seat, so two are needed: 1 is too few and 2 is enough. A count of 0 means
// unknown and doesn't block the switch.
it.each([
  ['keep their flight if the cheaper one has a single seat left', 1, false, '最低价已售完，按原航班预订'],
  ['switch to a cheaper flight with two seats left', 2, true, '已为您更换差标内最低价航班'],
  ['switch to a cheaper flight with an unknown number of seats', 0, true, '已为您更换差标内最低价航班'],
])('two adults with a baby %s', async (_name, seats, expected, tips) => {
  const { offer, isTaken } = await takeOffer('11:00', seats);
  expect(isTaken).toBe(expected);
  // `ignore` is true in both outcomes, because the user said yes even where the flight is sold
  // out.
  expect(offer).toMatchObject({ selected: expected, ignore: true, tips });
});
