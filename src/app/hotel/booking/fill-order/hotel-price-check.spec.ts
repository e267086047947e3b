/*
 * Runs the real HotelPriceCheckService against stubbed collaborators and reads its signals after a
 * check. `setUp()` takes the pricing call as a function, so a test decides whether a check fails,
 * succeeds at once or stays open. Stubs that answer synchronously let the assertions follow
 * `check()` directly, without waiting. The last test holds its answers back in subjects to play
 * out overlapping checks.
 */
import { TestBed } from '@angular/core/testing';
import { type Observable, Subject, of, throwError } from 'rxjs';
import { ToastService } from '@app/core/feedback/toast.service';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { MeiTuanHotelQueryParamsService } from '../../mei-tuan-hotel-query-params.service';
import type { HotelPricingRequest, HotelSearchContext } from '../../records';
import { HotelPricingService } from '../hotel-pricing.service';
import { HotelPriceCheckService } from './hotel-price-check.service';

const { business, timeout } = ErrorType;
/**
 * `offerOf()` reads the codes of `room` and `ratePlan` without a null check, so both must be
 * objects here. `hotel` and `searchParams` may be absent.
 */
const context = { room: {}, ratePlan: {} } as HotelSearchContext;

function setUp(checkPrice: (request: HotelPricingRequest) => Observable<object>) {
  const showToast = vi.fn();
  const getMtMemberQueryParams = vi.fn(() => of({}));
  TestBed.configureTestingModule({
    providers: [
      HotelPriceCheckService,
      { provide: HotelPricingService, useValue: { checkPrice } },
      { provide: MeiTuanHotelQueryParamsService, useValue: { getMtMemberQueryParams } },
      { provide: ToastService, useValue: { showToast } },
    ],
  });
  return { price: TestBed.inject(HotelPriceCheckService), showToast, getMtMemberQueryParams };
}

// The first row passes only while `ErrorCode.normal` equals the service's own `priceGone`, 0.
it.each([
  [
    'a price that is no longer available makes the room unavailable',
    business,
    ErrorCode.normal,
    '房价已变',
    undefined,
  ],
  ['too few free rooms make the room unavailable', business, 4, '没有那么多房间啦，请重新选择', undefined],
  ['any other business error shows a toast', business, ErrorCode.wrongParameter, undefined, '房价已变'],
  [
    'a timeout shows no second message after that of the HTTP interceptors',
    timeout,
    ErrorCode.timeout,
    undefined,
    undefined,
  ],
])('the price check of a hotel room: %s', (_name, type, code, unavailableMessage, toast) => {
  const { price, showToast } = setUp(() => throwError(() => new AppError(type, code, '房价已变')));
  price.check(context, 1);
  expect(price.unavailableMessage()).toBe(unavailableMessage);
  // Gives the first argument of the first toast, or undefined if there was none.
  expect(showToast.mock.calls.flat()[0]).toBe(toast);
  expect(price.isChecking()).toBe(false);
});

it('checks the price with the position from the room search', () => {
  const checkPrice = vi.fn((_request: HotelPricingRequest) => of({ resultType: 'PriceMatched' }));
  const { price, getMtMemberQueryParams } = setUp(checkPrice);
  const member = { coordinate: { lon: 104, lat: 30 }, deviceUniqueId: 'd' };
  price.check({ ...context, member }, 1);
  expect(checkPrice.mock.lastCall![0]).toMatchObject(member);
  expect(getMtMemberQueryParams).not.toHaveBeenCalled();
});

it('a price that was confirmed for another number of rooms is not ordered', () => {
  const responses: Subject<object>[] = [];
  // The index is the room count: `responses[2]` is the open request for 2 rooms.
  const { price } = setUp(({ roomsCount }) => (responses[roomsCount] = new Subject()));
  price.check(context, 1);
  responses[1].next({ pricingResultId: 'for 1 room' });
  expect(price.pricingResultId()).toBe('for 1 room');
  price.check(context, 2);
  expect(price.pricingResultId()).toBeUndefined();
  price.check(context, 3);
  // The check for 3 rooms has unsubscribed from this subject through `switchMap`, so the late id
  // goes nowhere.
  responses[2].next({ pricingResultId: 'for 2 rooms' });
  expect(price.pricingResultId()).toBeUndefined();
  responses[3].next({ pricingResultId: 'for 3 rooms' });
  expect(price.pricingResultId()).toBe('for 3 rooms');
});
