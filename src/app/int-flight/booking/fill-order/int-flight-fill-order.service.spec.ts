/*
 * Tests the form service with fake requests and overlays, following the path from opening the form
 * to the checks before an order. `openForm` builds the service, whose constructor at once starts
 * the price check and the fee request, and `submit` then runs the same waiting steps as the page,
 * except for the check of the passenger count. The tests control when and how the responses
 * arrive, and read the opened overlays to see what the user was asked.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { EMPTY, type Observable, Subject, firstValueFrom, of, throwError } from 'rxjs';
import { confirmAll } from '@app/booking/confirm-all';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { AuthService } from '@app/core/session/auth.service';
import { StorageService } from '@app/core/session/storage.service';
import { CommonFlightSearchService } from '@app/flight/shared/flight-search-data.service';
import { DistributionService } from '@app/people/addresses/distribution.service';
import { CustomDataService } from '@app/people/fields/custom-data.service';
import type { AlertWindowOptions } from '@app/shared/ui/alert-window/alert-window.component';
import { sampleOffer, sampleSegment } from '../../../../testing/int-flight-offers';
import { FakeOverlays, provideOverlays } from '../../../../testing/overlays';
import type { CommonFlightPassenger } from '../../booking-records';
import type { IntFlightPricingResult } from '../../search-records';
import { CommonFlightPassengerService } from '../common-flight-passenger.service';
import { CommonFlightPlaceOrderService } from './common-flight-place-order.service';
import { IntFlightFillOrderService } from './int-flight-fill-order.service';

const offer = sampleOffer([sampleSegment('MU501 PVG 09:00 NRT 13:00')]);
/**
 * The same fare as the offer, so the rise is 0 and no dialog opens.
 */
const unchanged: Observable<IntFlightPricingResult> = of({ adultPrice: offer.price.adultPrice });
/**
 * An HTTP error, not a business error, so the service treats it as a request without a response.
 */
const lost = throwError(() => new AppError(ErrorType.http, ErrorCode.offline, ''));

/** `price` is the response to the price check. `fees` are those to the requests for the service fee. */
function openForm(price: Observable<IntFlightPricingResult>, fees = [of(20)], hasPolicyFailed = false) {
  const overlays = new FakeOverlays();
  // The URL stays the same and no navigation events come, as if the user never left the page.
  const router = { url: '/fill', events: EMPTY, currentNavigation: () => null };
  // A business trip, because the service uses a fee of 0 for private trips without sending a
  // request.
  const context = { selectedFlights: [offer], travelType: 'OnBusiness', params: { adults: 1 } };
  // `setupPolicy` does nothing, so a policy that has failed stays failed when `waitForPolicy`
  // tries to load it again.
  const people = {
    setConfig: () => undefined,
    setupPolicy: () => undefined,
    isPolicyPending: () => false,
    hasPolicyFailed: () => hasPolicyFailed,
  };
  const research = vi.fn();
  const requests = {
    validatePriceBeforeInputing: () => price,
    // Each request takes the next response from the list. `[lost, of(20)]` therefore fails as the
    // form opens and succeeds when `waitForPrice` asks again. One entry is enough after a success,
    // because the service keeps that result.
    getServiceFee: () => fees.shift()!,
  };
  TestBed.configureTestingModule({
    providers: [
      IntFlightFillOrderService,
      provideOverlays(overlays),
      { provide: Router, useValue: router },
      { provide: NavController, useValue: {} },
      { provide: StorageService, useValue: {} },
      { provide: AuthService, useValue: { loginUserInfo: EMPTY } },
      { provide: DistributionService, useValue: { setup: () => undefined } },
      { provide: CustomDataService, useValue: { cleanup: () => undefined } },
      { provide: CommonFlightSearchService, useValue: { getData: () => of(context), research } },
      { provide: CommonFlightPassengerService, useValue: people },
      { provide: CommonFlightPlaceOrderService, useValue: requests },
    ],
  });
  // `getData` emits synchronously, so the first price and fee requests have already been sent when
  // this returns.
  const bookingForm = TestBed.inject(IntFlightFillOrderService);
  /** Runs the checks of the submit button, and returns whether the order would be sent. */
  const submit = () =>
    firstValueFrom(
      confirmAll(
        () => bookingForm.waitForPolicy(),
        () => bookingForm.waitForPrice(),
        () => bookingForm.confirmMissing(),
      ),
    );
  // The dialogs with a title and custom buttons are modals; the simple questions have the kind
  // 'alert' and are left out here.
  const dialogs = () =>
    overlays.created
      .filter(({ kind }) => kind === 'modal')
      .map(({ options }) => (options['componentProps'] as { options: AlertWindowOptions }).options);
  return { overlays, bookingForm, research, submit, dialogs };
}

it.each<[string, Parameters<typeof openForm>, string | undefined]>([
  ['nothing', [unchanged], undefined],
  ['the price', [lost], undefined],
  ['the service fee at first', [unchanged, [lost, of(20)]], undefined],
  ['the service fee', [unchanged, [lost, lost]], '系统使用费'],
  ['the booking settings', [unchanged, [of(20)], true], '差旅政策'],
  ['everything', [lost, [lost, lost], true], '差旅政策和系统使用费'],
])('without %s, the order can be sent, after one question at most', async (_name, answers, missing) => {
  const { overlays, submit } = openForm(...answers);
  // Not awaited yet: if a question opens, the promise settles only after the answer below.
  const isSent = submit();
  if (missing) {
    // There is no component fixture here, so each poll calls `tick` to let Angular run pending
    // effects before it looks for the alert.
    await vi.waitFor(() => (TestBed.tick(), expect(overlays.top('alert')).toBeDefined()));
    await overlays.top('alert')!.tap('继续');
  }
  expect(await isSent).toBe(true);
  const questions = overlays.created.filter(({ kind }) => kind === 'alert');
  // Compares the whole list, so a second question or an unexpected one fails the test. If both the
  // policy and the fee are missing, one message names both.
  expect(questions.map(({ options }) => options['message'])).toEqual(
    missing ? [`暂时无法查询${missing}，是否继续提交订单？`] : [],
  );
});

it('a higher price is asked about once, even if the user has already tapped the submit button', async () => {
  // A subject keeps the price check open until after the submit button has been tapped.
  const price = new Subject<IntFlightPricingResult>();
  const { submit, dialogs } = openForm(price);
  const isSent = submit();
  const { ticketFee, taxFee } = offer.price.adultPrice;
  // The tax stays the same, so the rise for one adult is exactly the 62 added to the fare. Both
  // the price check and the waiting submit notice it, but the second finds the dialog already
  // open.
  price.next({ adultPrice: { ticketFee: ticketFee + 62, taxFee } });
  // `forkJoin` in `waitForPrice` emits only once the price check has completed.
  price.complete();
  expect(await isSent).toBe(false);
  expect(dialogs().map(({ title }) => title)).toEqual(['航班涨价了，涨了62元']);
});

it('if the price check gets no response while the submit button waits for it, the order is sent only at the next tap', async () => {
  const price = new Subject<IntFlightPricingResult>();
  const { submit } = openForm(price);
  const isSent = submit();
  price.error(new AppError(ErrorType.http, ErrorCode.offline, ''));
  // The price check completes without a value, so the waiting submit gets no go-ahead. The service
  // has meanwhile replaced the check with one that emits, which lets the next tap pass.
  expect(await isSent).toBe(false);
  expect(await submit()).toBe(true);
});

// The codes are those that the service treats as sold out and as expired.
it.each([
  [1, '舱位已售完', '搜索其他航班'],
  [2, '航班价格过期', '重新查询'],
])(
  'code %i shows nothing when the form opens; for the order, it shows "%s" and offers a new search',
  async (code, title, button) => {
    const refusal = new AppError(ErrorType.business, code, '');
    const { bookingForm, research, submit, dialogs } = openForm(throwError(() => refusal));
    // Two passengers against a search for one adult show that the new search takes its number from
    // the form. Empty objects will do, because only the length is read.
    bookingForm.passengerList.set([{}, {}] as CommonFlightPassenger[]);
    // A refusal of the first price check is only logged, and the order itself then brings the
    // final answer.
    expect(await submit()).toBe(true);
    expect(dialogs()).toEqual([]);
    // The second argument says that the page is active; with false, the service would show a plain
    // alert without the new search.
    bookingForm.showBookingError(refusal, true);
    expect(dialogs()).toMatchObject([{ title, buttons: [{ title: button }] }]);
    void dialogs()[0].buttons![0].action!();
    // The action first waits for the navigation back to the flight list and only then searches, so
    // the call has to be awaited.
    await vi.waitFor(() => expect(research).toHaveBeenCalledExactlyOnceWith({ adults: 2 }));
  },
);
