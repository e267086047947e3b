/*
 * Tests the search form's service against stubs, above all what happens while a search waits for
 * the booking permission. A shared set-up function returns the service together with the handles
 * that a test needs: the subject that delivers the permission, the current address and the list of
 * opened pages. A typical test starts a search without awaiting it, changes something, lets the
 * permission arrive and then checks the outcome. The other tests check how the service corrects
 * the cabin and the dates.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { EMPTY, Subject, of } from 'rxjs';
import { FlightLinkLoginPrepareService } from '@app/approval/link-login-prepare.service';
import { ActionSheetService } from '@app/core/feedback/action-sheet.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import { FlightUrlsAndKeys, TmcFlightUrlsAndKeys } from '@app/flight/shared/flight-urls-and-keys';
import { CommonFlightSearchService } from '@app/flight/shared/flight-search-data.service';
import { ProductPermissionsRankService } from '@app/policy/rank/product-permissions-rank.service';
import { DefaultFlightCities } from '../search-form/default-places';
import { FlightSearchFormService } from '../search-form/flight-search-form.service';
import { FlightHomeService } from './flight-home.service';

const form = '/tabs/tmc/flight';

/**
 * Builds the service around a form that is already filled in. The form's fields are real signals,
 * so the effects of the service react to them and a test can change them midway.
 */
function openForm(cabin = { key: 'Y', value: '经济舱' }) {
  const [departureAirport, arrivalAirport] = DefaultFlightCities;
  // A subject, so that the test decides when the permission arrives or fails.
  const permission = new Subject<boolean[]>();
  const pushed: string[] = [];
  // Kept in an object because the router stub reads it at each call: a test can move the user
  // while a search is running.
  const place = { address: form };
  const router = { getCurrentUrl: () => place.address, push: async (page: string) => pushed.push(page) };
  const search = {
    getData: () => of({ pickedDays: ['2027-01-08'] }),
    removeData: () => of(undefined),
    updateData: () => of(undefined),
    checkAirports: vi.fn(() => of({ departureAirport, arrivalAirport })),
  };
  const filledForm = {
    isOnBusiness: signal(true),
    // The service calls this in its constructor, so the stub needs it in every test.
    setDefaultType: () => undefined,
    isDomestic: signal(true),
    isRoundTrip: signal(false),
    useExternalParams: signal(false),
    today: signal('2027-01-02'),
    pickedDays: signal(['2027-01-04']),
    cabin: signal(cabin),
    departureAirport: signal(departureAirport),
    arrivalAirport: signal(arrivalAirport),
    fillChosenPlaces$: EMPTY,
    checkBeforeSearch: () => '',
  };
  TestBed.configureTestingModule({
    providers: [
      FlightHomeService,
      { provide: FlightSearchFormService, useValue: filledForm },
      { provide: FlightUrlsAndKeys, useClass: TmcFlightUrlsAndKeys },
      { provide: CommonFlightSearchService, useValue: search },
      { provide: FlightLinkLoginPrepareService, useValue: {} },
      { provide: AuthService, useValue: { checkTypes: () => of(true) } },
      { provide: ProductPermissionsRankService, useValue: { checkBizTypes: () => permission } },
      { provide: RouterService, useValue: router },
      { provide: AlertService, useValue: {} },
      { provide: ToastService, useValue: {} },
      { provide: ActionSheetService, useValue: {} },
    ],
  });
  const home = TestBed.inject(FlightHomeService);
  return { home, filledForm, search, permission, pushed, place };
}

// The permission is granted in all three cases, so only the address decides. The airports page
// lies below the form's address, so comparing only the beginning of the address would not notice
// that the user has left.
it.each([
  ['opens the flight list', form, ['inner-flight']],
  ['opens no page if the user has gone back', '/tabs/tmc', []],
  ['opens no page if the user is choosing another city', `${form}/airports`, []],
])('when the booking permission arrives late, the flight search %s', async (_case, addressThen, opened) => {
  const { home, permission, pushed, place } = openForm();
  const searched = home.searchFlight();
  // Lets the search get as far as subscribing to the permission. A subject doesn't repeat its
  // values, so one sent earlier would be lost and the search would never end.
  await Promise.resolve();
  place.address = addressThen;
  permission.next([true]);
  await searched;
  expect(pushed).toEqual(opened);
  expect(home.isSearching()).toBe(false);
});

it('searches the shown departure city, even if the phone finds its city during the checks', async () => {
  const { home, filledForm, search, permission } = openForm();
  const [shown, found] = DefaultFlightCities;
  // Like the real form, it takes over the city of the phone only before the search.
  let hasSearched = false;
  filledForm.checkBeforeSearch = () => ((hasSearched = true), '');
  const searched = home.searchFlight();
  // The search is now in the middle of its checks, the moment at which the phone may report its
  // city.
  await vi.waitFor(() => expect(permission.observed).toBe(true));
  // If the form were checked only after the permission, the departure would change here and the
  // last expectation would see the found city twice.
  if (!hasSearched) filledForm.departureAirport.set(found);
  permission.next([true]);
  await searched;
  expect(search.checkAirports.mock.lastCall).toEqual([shown, found]);
});

it('shows the error when the gateway refuses to return the permission', async () => {
  const handleError = vi.spyOn(BusinessErrorHandler, 'handleError').mockReturnValue();
  const { home, permission, pushed } = openForm();
  const refusal = new AppError(ErrorType.business, 1301, '账号已停用');
  const searched = home.searchFlight();
  await Promise.resolve();
  permission.error(refusal);
  await searched;
  // The very same error object has to reach the handler, not a copy or a wrapper.
  expect(handleError.mock.calls[0]?.[0]).toBe(refusal);
  expect([pushed, home.isSearching()]).toEqual([[], false]);
});

it('does not search domestic flights for the cabins of an international trip', () => {
  const { filledForm } = openForm({ key: 'C', value: '公务舱' });
  // Runs the effect that compares the selected cabin with the offered ones. Business class isn't
  // among the domestic cabins, so the first of them replaces it.
  TestBed.tick();
  expect(filledForm.cabin().value).toBe('不限舱位');
});

it('adds a return date when another single day was picked in the list of flights abroad', () => {
  const { home, filledForm } = openForm();
  // The stubbed storage answers at once, so there is nothing to await.
  home.takeDays();
  // The stored 2027-01-08 replaces the form's 2027-01-04, and the added return date is three days
  // later.
  expect(filledForm.pickedDays()).toEqual(['2027-01-08', '2027-01-11']);
});
