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
const unchanged: Observable<IntFlightPricingResult> = of({ adultPrice: offer.price.adultPrice });
const lost = throwError(() => new AppError(ErrorType.http, ErrorCode.offline, ''));
const refused = (code: number) => throwError(() => new AppError(ErrorType.business, code, ''));

/** `prices` and `fees` are the responses of the gateway. The first ones come when the booking form opens. */
function openForm(prices: Observable<IntFlightPricingResult>[], fees = [of(20)], isPolicyLost = false) {
  const overlays = new FakeOverlays();
  const events = new Subject<void>();
  const router = { url: '/fill', events, currentNavigation: () => null };
  const context = { selectedFlights: [offer], travelType: 'OnBusiness', params: { adults: 1 } };
  const people = {
    setConfig: () => undefined,
    setupPolicy: () => undefined,
    isPolicyPending: () => false,
    isPolicyLost: () => isPolicyLost,
  };
  const research = vi.fn();
  const requests = {
    validatePriceBeforeInputing: vi.fn(() => prices.shift()!),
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
  const order = TestBed.inject(IntFlightFillOrderService);
  /** Runs the checks of the submit button, and returns whether the order would be sent. */
  const submit = () =>
    firstValueFrom(
      confirmAll(
        () => order.waitForPolicy(),
        () => order.checkPrice(),
        () => order.confirmMissing(),
      ),
    );
  const dialogs = () =>
    overlays.created
      .filter(({ kind }) => kind === 'modal')
      .map(({ options }) => (options['componentProps'] as { options: AlertWindowOptions }).options);
  const titles = () => dialogs().map(({ title }) => title);
  const open = (url: string) => {
    router.url = url;
    events.next();
  };
  return { overlays, order, requests, research, submit, dialogs, titles, open };
}

it.each<[string, Parameters<typeof openForm>, string | undefined]>([
  ['nothing', [[unchanged]], undefined],
  ['the price', [[lost, refused(7)]], undefined],
  ['the service fee at first', [[unchanged], [lost, of(20)]], undefined],
  ['the service fee', [[unchanged], [lost, lost]], '系统使用费'],
  ['the booking settings', [[unchanged], [of(20)], true], '企业预订设置'],
  ['everything', [[lost, lost], [lost, lost], true], '企业预订设置和系统使用费'],
])('without %s, the order can be sent, after one question at most', async (_name, answers, missing) => {
  const { overlays, submit } = openForm(...answers);
  const isSent = submit();
  if (missing) {
    await vi.waitFor(() => (TestBed.tick(), expect(overlays.top('alert')).toBeDefined()));
    await overlays.top('alert')!.tap('继续');
  }
  expect(await isSent).toBe(true);
  const questions = overlays.created.filter(({ kind }) => kind === 'alert');
  expect(questions.map(({ options }) => options['message'])).toEqual(
    missing ? [`暂时无法查询${missing}，是否继续提交订单？`] : [],
  );
});

it.each([
  [1, '舱位已售完'],
  [2, '航班价格过期'],
])(
  'after code %i, the user reads once "%s", even if they have already tapped the submit button',
  async (code, title) => {
    const price = new Subject<IntFlightPricingResult>();
    const { requests, submit, titles } = openForm([price]);
    const isSent = submit();
    price.error(new AppError(ErrorType.business, code, ''));
    expect(await isSent).toBe(false);
    await vi.waitFor(() => expect(titles()).toEqual([title]));
    expect(await submit()).toBe(false);
    expect(titles()).toEqual([title]);
    expect(requests.validatePriceBeforeInputing).toHaveBeenCalledOnce();
  },
);

it('flights that sell out while the passenger editor is open are reported in the booking form', async () => {
  const price = new Subject<IntFlightPricingResult>();
  const { titles, open } = openForm([price]);
  open('/fill/passenger-editor');
  price.error(new AppError(ErrorType.business, 1, ''));
  await new Promise(done => setTimeout(done));
  expect(titles()).toEqual([]);
  open('/fill');
  await vi.waitFor(() => expect(titles()).toEqual(['舱位已售完']));
});

it.each([
  ['opens, when the user has chosen only the first passenger', false, undefined],
  ['is submitted', true, { adults: 1 }],
])(
  'if flights are gone when the form %s, the new search has the right number of passengers',
  async (_name, isSubmitted, wanted) => {
    const price = new Subject<IntFlightPricingResult>();
    const { order, research, submit, dialogs } = openForm(isSubmitted ? [lost, refused(1)] : [price]);
    order.passengerList.set([{} as CommonFlightPassenger]);
    if (isSubmitted) await submit();
    else price.error(new AppError(ErrorType.business, 1, ''));
    await vi.waitFor(() => expect(dialogs()).toHaveLength(1));
    void dialogs()[0].buttons![0].action!();
    await vi.waitFor(() => expect(research).toHaveBeenCalledExactlyOnceWith(wanted));
  },
);
