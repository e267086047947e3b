/*
 * Takes the search form's service through its start, with the services around it replaced by small
 * objects. `openForm` creates the form and loads it. A last search is there at once, while the
 * travel approval and the places chosen by the user come from subjects that a test fires when it
 * needs them. What the form shows depends on the order of these events, so the steps before
 * `approvalArrives` matter. Fake timers control today's date and the time limit.
 */
import { CabinFilterOptions } from '@app/core/constants';
import { TestBed } from '@angular/core/testing';
import { NEVER, Subject, of } from 'rxjs';
import type { LinkLoginSearchParams } from '@app/approval/link-login-prepare.service';
import { ActionSheetService } from '@app/core/feedback/action-sheet.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { AuthService } from '@app/core/session/auth.service';
import { GeoLocationService } from '@app/core/location/geo-location.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { RouterService } from '@app/core/navigation/router.service';
import { FlightDatePickerService } from '@app/flight/shared/flight-date-picker.service';
import { tmcFlightUrlsAndKeys } from '@app/flight/shared/flight-urls-and-keys';
import { FlightAirportResourceService } from '@app/shared/resources/flight-airport-resource.service';
import { AirportSelectService, type AirportSelection } from '../airport-select.service';
import { DefaultFlightCities } from './default-places';
import { FlightSearchFormService, type StoredSearch } from './flight-search-form.service';

const [shenzhen, beijing] = DefaultFlightCities;
const city = (cityName: string) => ({ ...shenzhen, cityName, cityCode: cityName, code: cityName });
const [shanghai, chengdu, wuhan] = ['上海', '成都', '武汉'].map(city);

function openForm(stored?: StoredSearch) {
  const external$ = new Subject<LinkLoginSearchParams | null>();
  const choices = new Subject<AirportSelection>();
  TestBed.configureTestingModule({
    providers: [
      FlightSearchFormService,
      tmcFlightUrlsAndKeys,
      { provide: AirportSelectService, useValue: { watchSelection: () => choices } },
      { provide: FlightAirportResourceService, useValue: { getAllAirports: () => NEVER } },
      { provide: AuthService, useValue: { isLoginByToken: of(true) } },
      { provide: GeoLocationService, useValue: { watchMapIsReady: () => NEVER } },
      { provide: FlightDatePickerService, useValue: {} },
      { provide: ActionSheetService, useValue: {} },
      { provide: ToastService, useValue: {} },
      { provide: RouterService, useValue: {} },
      { provide: PageDataService, useValue: { take: () => of('OnPrivate') } },
    ],
  });
  const form = TestBed.inject(FlightSearchFormService);
  // Places from the airport page are filled in only while this stream has a subscriber.
  form.fillChosenPlaces$.subscribe();
  // `stored$` emits synchronously, so the first values are in place when `load` returns. Without
  // `stored` it emits `undefined`, as on a first visit.
  form.load({
    stored$: of(stored && { search: stored, cabin: { key: 'Y', value: '经济舱' } }),
    external$,
    defaultPlaces: DefaultFlightCities,
    cityLookUpLimit: 1500,
  });
  const approvalArrives = () =>
    external$.next({
      departureAirport: chengdu,
      arrivalAirport: wuhan,
      pickedDays: ['2027-02-01', '2027-02-03'],
      useExternalParams: true,
      fixesTravelType: true,
    });
  const places = () => [form.departureAirport()?.cityName, form.arrivalAirport()?.cityName];
  return { form, choices, places, approvalArrives };
}

const lastSearch = (...pickedDays: string[]): StoredSearch => ({
  departureAirport: shanghai,
  arrivalAirport: beijing,
  isRoundTrip: true,
  pickedDays,
});

beforeEach(() => {
  // The clock has to be fake before the form is created, because the form then reads today's date
  // and starts its timers. Seen from this moment, the stored dates in the tests are today or
  // later.
  vi.useFakeTimers({ now: new Date('2027-01-01T20:00:00+08:00') });
});
afterEach(() => {
  TestBed.resetTestingModule();
  vi.useRealTimers();
});

it('starts with the travel type that was chosen on another page, and keeps it', () => {
  const { form, places, approvalArrives } = openForm();
  // `take` answers `OnPrivate`, which counts as a chosen type. The default set afterwards is
  // therefore ignored, and the approval doesn't replace the places.
  form.willEnter();
  form.setDefaultType(true);
  approvalArrives();
  expect(form.isOnBusiness()).toBe(false);
  expect(places()).toEqual(['深圳', '北京']);
});

it('shows the last search at once, and the travel approval of a link login when it has loaded', () => {
  const { form, places, approvalArrives } = openForm(lastSearch('2027-01-04', '2027-01-05'));
  expect(places()).toEqual(['上海', '北京']);
  expect(form.awaitsApproval()).toBe(true);
  // If this swap counted as a change, 北京 and 上海 would stay when the approval arrives.
  form.switchAirports();
  approvalArrives();
  expect(form.awaitsApproval()).toBe(false);
  expect(places()).toEqual(['成都', '武汉']);
  expect(form.useExternalParams()).toBe(true);
  // The stored round trip and cabin go back to the values from before `load`, since the user has
  // changed neither.
  expect([form.isRoundTrip(), form.cabin().key]).toEqual([false, CabinFilterOptions[0].key]);
});

it('keeps what the user chose before the travel approval had loaded', () => {
  const { form, choices, places, approvalArrives } = openForm(lastSearch('2027-01-04', '2027-01-05'));
  // Only the arrival changes, but that is enough to keep out all places and dates of the approval.
  // `useExternalParams` is set before that check, so it still becomes true.
  choices.next({ airport: wuhan, isDeparture: false });
  approvalArrives();
  expect(places()).toEqual(['上海', '武汉']);
  expect(form.pickedDays()).toEqual(['2027-01-04', '2027-01-05']);
  expect(form.useExternalParams()).toBe(true);
});

it('lets the user search if the travel approval never loads', () => {
  const { form, places } = openForm(lastSearch('2027-01-04', '2027-01-05'));
  // At the limit of 10,000 ms the wait completes without an error, and the last search stays in
  // the form.
  vi.advanceTimersByTime(10_000);
  expect(form.awaitsApproval()).toBe(false);
  expect(places()).toEqual(['上海', '北京']);
});

it('a private trip neither waits for the travel approval nor uses its data', () => {
  const { form, places, approvalArrives } = openForm(lastSearch('2027-01-04', '2027-01-05'));
  // Ends the wait at once and marks the form as changed, so the approval that arrives next leaves
  // the places alone.
  form.chooseType(false);
  expect(form.awaitsApproval()).toBe(false);
  approvalArrives();
  expect([places(), form.isOnBusiness()]).toEqual([['上海', '北京'], false]);
});

it('leaves places empty that the last search does not have any more', () => {
  // A last search exists and `fillsMissingPlaces` isn't given, so the default places don't step
  // in.
  const { places } = openForm({ isRoundTrip: false, pickedDays: ['2027-01-04'] });
  expect(places()).toEqual([undefined, undefined]);
});

it('offers usual places at once, without waiting for the city of the device', () => {
  const { form, places } = openForm();
  expect(places()).toEqual(['深圳', '北京']);
  expect(form.isDomestic()).toBe(true);
  // Loading is over, so the places cleared here no longer count as domestic.
  form.setPlaces();
  expect(form.isDomestic()).toBe(false);
});

it('offers new dates on the next morning', () => {
  const { form } = openForm(lastSearch('2027-01-01', '2027-01-05'));
  document.dispatchEvent(new Event('visibilitychange'));
  // 2027-01-01 is still today, so no date has passed and both stay.
  expect(form.pickedDays()).toEqual(['2027-01-01', '2027-01-05']);
  vi.setSystemTime(new Date('2027-01-02T07:00:00+08:00'));
  document.dispatchEvent(new Event('visibilitychange'));
  // Only 2027-01-01 has passed, yet 2027-01-05 is replaced with it, because both dates are renewed
  // together.
  expect(form.pickedDays()).toEqual(['2027-01-04', '2027-01-06']);
});
