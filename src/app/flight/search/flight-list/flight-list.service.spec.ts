/*
 * Runs the flight list service with its real view and price alert services against fake storage,
 * HTTP, routing and alerts. openList stores one search record, creates the service and lets its
 * first load finish. The tests then drive the list through date changes, the shared subjects,
 * Ionic page events on a div and a fake clock, and check the searched days, the status and the
 * alerts. The subjects and the div outlive a single test, so the TestBed is reset after each one
 * to end the list's subscriptions.
 */
import { ElementRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { Subject, of, throwError } from 'rxjs';
import { leaveAppFor } from '@testing/absence';
import { AlertService } from '@app/core/feedback/alert.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { RouterService } from '@app/core/navigation/router.service';
import { FlightAttentionHttpService } from '../../shared/flight-attention/flight-attention-http.service';
import { FlightDatePickerService } from '../../shared/flight-date-picker.service';
import { FlightUrlsAndKeys, TmcFlightUrlsAndKeys } from '../../shared/flight-urls-and-keys';
import type { FlightInfo, FlightListPageData, FlightSearchParams } from '../../shared/flight-records';
import { TmcFlightSearchService } from '../../shared/flight-search-data.service';
import { FlightSearchHttpService } from '../flight-search-http.service';
import { tmcFlightSearchVariant } from '../flight-search-variant';
import { FlightListService } from './flight-list.service';
import { ListHeadComponent } from './list-head.component';
import { ListViewService } from './list-view.service';
import { PriceAlertService } from './price-alert.service';

const trip = (flightDate: string): FlightSearchParams => ({
  departureCode: 'SHA',
  departureCodeIsCity: true,
  arrivalCode: 'BJS',
  arrivalCodeIsCity: true,
  flightDate,
});
/**
 * The first day is that of the outbound flight, the second that of the return. tripIndex picks the
 * one that the list searches.
 */
const pageData = (tripIndex: number, ...days: string[]): FlightListPageData => ({
  tripIndex,
  isRoundTrip: true,
  flightRoutesInfo: [],
  flightSearchParams: days.map(trip),
  tripLocationNames: [{}, {}],
});

const resets = new Subject<void>();
/**
 * Both ends of the home refresh: the fake refreshHome emits here and watchRefreshHome returns it,
 * so a list also hears the changes that it has sent itself.
 */
const homeRefreshes = new Subject<{ pickedDays: string[] }>();
/**
 * Passed to the services as their ElementRef. Events such as ionViewWillLeave, dispatched here,
 * tell them that another page covers the list.
 */
const page = document.createElement('div');

/**
 * Route data follow the record by default, so a record with tripIndex 1 opens as a list of return
 * flights. The record is stored under the key for its tripIndex, whatever the route says: with
 * other route data, the list may read another key and find nothing.
 */
function openList(record: FlightListPageData, route: object = { isBack: record.tripIndex === 1 }) {
  const stored = new Map<string, unknown>([
    [record.tripIndex ? 'tmc-flight-search-key-list-back' : 'flight-list0', record],
  ]);
  const searched: FlightSearchParams[] = [];
  const data = {
    // Copies on reading and writing keep the stored record apart from the objects in the list. A
    // changed date survives a reset only if the list has stored it.
    getData: (key: string) => of(structuredClone(stored.get(key))),
    // The write happens during the call, not on subscription, because the list stores a new date
    // without subscribing.
    updateData: (key: string, value: unknown) => of(void stored.set(key, structuredClone(value))),
    removeData: (key: string) => of(stored.delete(key)),
    refreshHome: vi.fn((changes: { pickedDays: string[] }) => homeRefreshes.next(changes)),
    watchRefreshHome: () => homeRefreshes,
    watchRefresh: () => new Subject<void>(),
    watchResetPageData: () => resets,
  };
  const searchFlights = (request: FlightSearchParams) => {
    searched.push(request);
    // Answers at once and without flights, so a search has ended when searchFlights returns, and
    // the status is then flight_empty.
    return of(null);
  };
  const queryForAirports = vi.fn(() => of([]));
  const navigateBack = vi.fn().mockResolvedValue(true);
  const alert = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      FlightListService,
      ListViewService,
      PriceAlertService,
      tmcFlightSearchVariant,
      { provide: FlightUrlsAndKeys, useClass: TmcFlightUrlsAndKeys },
      { provide: TmcFlightSearchService, useValue: data },
      { provide: FlightSearchHttpService, useValue: { searchFlights } },
      { provide: FlightAttentionHttpService, useValue: { queryForAirports } },
      { provide: FlightDatePickerService, useValue: {} },
      { provide: ActivatedRoute, useValue: { snapshot: { data: route } } },
      { provide: ElementRef, useValue: new ElementRef(page) },
      { provide: AlertService, useValue: { showAlertWithSingleButton: alert } },
      { provide: PopWindowService, useValue: {} },
      { provide: RouterService, useValue: { navigateBack, push: async () => true, getCurrentUrl: () => '' } },
    ],
  });
  const list = TestBed.inject(FlightListService);
  // The service starts its first load with a timer of 0 ms, which still needs a tick of the fake
  // clock. After it, the record is loaded and the first search is done.
  vi.advanceTimersByTime(0);
  return {
    list,
    data,
    searched,
    queryForAirports,
    alert,
    navigateBack,
    days: () => searched.map(({ flightDate }) => flightDate),
  };
}

beforeEach(() => {
  // Noon in China on 2027-01-01 is the start of each test. It has to be set before openList, which
  // starts timers.
  vi.useFakeTimers({ now: new Date('2027-01-01T12:00:00+08:00') });
});
afterEach(() => {
  // Destroys the services while the clock is still fake, so that their timers and subscriptions
  // don't reach the next test.
  TestBed.resetTestingModule();
  vi.useRealTimers();
});

it('searches the picked date, also after the list was reset', () => {
  const { list, data, days } = openList(pageData(0, '2027-01-04', '2027-01-08'));
  list.dateChange('2027-01-09');
  resets.next();
  // The reset shows the loading state immediately, but the record is read again only after the
  // delay of the variant.
  expect(list.errorStatus()).toBe('loading');
  vi.advanceTimersByTime(500);
  expect(days()).toEqual(['2027-01-04', '2027-01-09', '2027-01-09']);
  // The return on 2027-01-08 would be before the new outbound date, so it is sent as 2027-01-09,
  // too.
  expect(data.refreshHome).toHaveBeenCalledWith({ pickedDays: ['2027-01-09', '2027-01-09'] });
});

it.each([
  ['a return date before the outbound flight', pageData(1, '2027-01-09', '2027-01-08'), '2027-01-09'],
  ['a return date after the outbound flight', pageData(1, '2027-01-04', '2027-01-08'), '2027-01-08'],
  ['a date in the past', pageData(0, '2026-12-30', '2027-01-08'), '2027-01-01'],
])('for %s, searches a date that can be booked', (_name, record, day) => {
  const { list, days } = openList(record);
  expect(days()).toEqual([day]);
  // The page data must have the corrected date as well, since later pages get them.
  expect(list.pageData()?.flightSearchParams[record.tripIndex].flightDate).toBe(day);
});

it('after a look at outbound flights on a later date, the return date is still the chosen one', () => {
  const { list, data } = openList(pageData(0, '2027-01-05', '2027-01-06'));
  // This sends 2027-01-07 for both trips, and the fake refresh returns it to the list. If the list
  // took it over, the return date would stay on that day after the next change.
  list.dateChange('2027-01-07');
  list.dateChange('2027-01-05');
  const days = ['2027-01-05', '2027-01-06'];
  expect(list.pageData()?.flightSearchParams.map(({ flightDate }) => flightDate)).toEqual(days);
  expect(data.refreshHome).toHaveBeenLastCalledWith({ pickedDays: days });
});

it('uses the return date that was picked meanwhile for the next outbound flight, also after a reset', () => {
  const { list } = openList(pageData(0, '2027-01-04', '2027-01-08'));
  // The list takes a return date from a home refresh only while another page covers it.
  page.dispatchEvent(new Event('ionViewWillLeave'));
  const returnDay = () => list.pageData()?.flightSearchParams[1].flightDate;
  homeRefreshes.next({ pickedDays: ['2027-01-04', '2027-01-10'] });
  expect(returnDay()).toBe('2027-01-10');
  // The reset reads the record from storage again, so this also checks that the new return date
  // was stored.
  resets.next();
  vi.advanceTimersByTime(500);
  expect(returnDay()).toBe('2027-01-10');
});

it('loads the travel notices again when the list was reset, but not for another date', () => {
  const { list, queryForAirports } = openList(pageData(0, '2026-12-30', '2027-01-08'));
  const head = TestBed.createComponent(ListHeadComponent);
  const show = () => {
    head.componentRef.setInput('data', list.pageData());
    head.detectChanges();
  };
  show();
  // The notices use the outbound date after its correction: 2026-12-30 has passed, so it became
  // 2027-01-01.
  const trips = [{ flightDate: '2027-01-01' }, { flightDate: '2027-01-08' }];
  expect(queryForAirports.mock.calls).toMatchObject([[trips]]);

  // Neither a date picked here nor a return date picked on the covering page replaces the
  // noticeTrips array, so there is still one query.
  list.dateChange('2027-01-05');
  page.dispatchEvent(new Event('ionViewWillLeave'));
  homeRefreshes.next({ pickedDays: ['2027-01-05', '2027-01-10'] });
  page.dispatchEvent(new Event('ionViewWillEnter'));
  show();
  expect(queryForAirports).toHaveBeenCalledTimes(1);

  // The reset sets up the list again, which creates a new noticeTrips array and so a second query.
  resets.next();
  vi.advanceTimersByTime(500);
  show();
  expect(queryForAirports).toHaveBeenCalledTimes(2);
});

it('searches today if the list was opened yesterday', () => {
  const { list, days } = openList(pageData(0, '2027-01-01', '2027-01-08'));
  // At 07:00 in China it is still 2027-01-01 in UTC, so this also checks that the list uses the
  // Chinese day.
  vi.setSystemTime(new Date('2027-01-02T07:00:00+08:00'));
  list.searchFlights();
  expect(days()).toEqual(['2027-01-01', '2027-01-02']);
  expect([list.startDate(), list.selectedDate()]).toEqual(['2027-01-02', '2027-01-02']);
});

/** The user leaves the app and returns after so many minutes. The list searches half a second later. */
const leaveFor = (minutes: number) => {
  leaveAppFor(minutes);
  vi.advanceTimersByTime(500);
};

it.each([
  ['outbound flights', pageData(0, '2027-01-01', '2027-01-01'), '2027-01-02'],
  ['return flights', pageData(1, '2027-01-01', '2027-01-01'), undefined],
])('on the next day, a list of %s searches %s', (_name, record, day) => {
  const { days, navigateBack } = openList(record);
  // From noon, eleven hours lead to 23:00 on the same day, so nothing is searched. The next hour
  // passes midnight, and the last one stays within the new day. A list of return flights doesn't
  // search on return at all.
  leaveFor(11 * 60);
  expect(days()).toHaveLength(1);
  leaveFor(60);
  expect(days()[1]).toBe(day);
  leaveFor(60);
  expect(days()).toHaveLength(day ? 2 : 1);
  expect(navigateBack).not.toHaveBeenCalled();
});

it('a failed search waits for a tap on 重试', () => {
  const { list, days } = openList(pageData(0, '2027-01-04', '2027-01-08'));
  const http = TestBed.inject(FlightSearchHttpService);
  // The mock takes this one search, so it isn't in days(): the expected length of 1 is the search
  // from opening the list.
  vi.spyOn(http, 'searchFlights').mockReturnValueOnce(throwError(() => new Error('lost')));
  list.searchFlights();
  leaveFor(11);
  expect([list.errorStatus(), days().length]).toEqual(['system_error', 1]);
});

it('does not use the last booking search for a ticket change', () => {
  // The record lies under the key of a booking, while isChange makes the list read the key for
  // changes. It finds nothing and goes back.
  const { searched, navigateBack } = openList(pageData(0, '2027-01-04'), { isChange: true });
  expect(searched).toEqual([]);
  expect(navigateBack).toHaveBeenCalledTimes(1);
});

it('shows that there are no flights after an empty response', () => {
  const { list } = openList(pageData(0, '2027-01-04'));
  expect(list.errorStatus()).toBe('flight_empty');
});

it('below another page, searches only when the user is back', () => {
  const { list, days } = openList(pageData(0, '2027-01-04', '2027-01-08'));
  page.dispatchEvent(new Event('ionViewWillLeave'));
  // While covered, a search only marks the list as due, so two calls lead to one search. That
  // search clears the mark, and the second ionViewWillEnter adds none.
  list.searchFlights();
  list.searchFlights();
  expect([days().length, list.errorStatus()]).toEqual([1, 'loading']);
  page.dispatchEvent(new Event('ionViewWillEnter'));
  page.dispatchEvent(new Event('ionViewWillEnter'));
  expect(days()).toEqual(['2027-01-04', '2027-01-04']);
});

it('warns of old prices only while the user sees the page', () => {
  const tenMinutes = 600_000;
  const { list, alert } = openList(pageData(0, '2027-01-04', '2027-01-08'));
  vi.advanceTimersByTime(tenMinutes);
  expect(alert).not.toHaveBeenCalled();

  page.dispatchEvent(new Event('ionViewDidEnter'));
  vi.advanceTimersByTime(tenMinutes);
  expect(alert).toHaveBeenCalledTimes(1);

  // The new search restarts the ten minutes. They run out while the page is covered, so the
  // warning has to wait.
  list.searchFlights();
  page.dispatchEvent(new Event('ionViewWillLeave'));
  leaveFor(11);
  vi.advanceTimersByTime(tenMinutes);
  expect(alert).toHaveBeenCalledTimes(1);
  // No search is due, since the last one ran before the page was left. The overdue warning
  // therefore appears soon after the return.
  page.dispatchEvent(new Event('ionViewWillEnter'));
  page.dispatchEvent(new Event('ionViewDidEnter'));
  vi.advanceTimersByTime(1000);
  expect(alert).toHaveBeenCalledTimes(2);
});

it('does not warn of old prices after the user has opened the cabins of a flight', () => {
  const { list, alert } = openList(pageData(0, '2027-01-04', '2027-01-08'));
  page.dispatchEvent(new Event('ionViewDidEnter'));
  // Choosing a flight stops the price timer, and only the answer to another search starts it
  // again.
  list.selectFlight({} as FlightInfo);
  page.dispatchEvent(new Event('ionViewWillLeave'));
  page.dispatchEvent(new Event('ionViewDidEnter'));
  vi.advanceTimersByTime(600_000);
  expect(alert).not.toHaveBeenCalled();
});

it('warns of old prices ten minutes after the search, also if the app was in the background, but not on the next day', () => {
  const { list, alert, days } = openList(pageData(0, '2027-01-01', '2027-01-08'));
  page.dispatchEvent(new Event('ionViewDidEnter'));
  // Six minutes away and four in the app make ten: the time in the background counts.
  leaveFor(6);
  vi.advanceTimersByTime(4 * 60_000);
  expect(alert).toHaveBeenCalledTimes(1);

  list.searchFlights();
  leaveFor(11);
  vi.advanceTimersByTime(1000);
  expect(alert).toHaveBeenCalledTimes(2);
  // The warning for this search has been shown, and without a new search there is no second one.
  leaveFor(11);
  vi.advanceTimersByTime(1000);
  expect(alert).toHaveBeenCalledTimes(2);

  list.searchFlights();
  // On the next day, the list searches again by itself. The prices are then new, so the old search
  // causes no warning.
  leaveFor(24 * 60);
  vi.advanceTimersByTime(1000);
  expect(alert).toHaveBeenCalledTimes(2);
  expect(days().at(-1)).toBe('2027-01-02');
});
