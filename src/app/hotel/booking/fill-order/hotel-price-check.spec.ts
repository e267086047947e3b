import { TestBed } from '@angular/core/testing';
import { of, throwError } from 'rxjs';
import { ToastService } from '@app/core/feedback/toast.service';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { MeiTuanHotelQueryParamsService } from '../../mei-tuan-hotel-query-params.service';
import type { HotelPricingRequest, HotelSearchContext } from '../../records';
import { HotelPricingService } from '../hotel-pricing.service';
import { HotelPriceCheckService } from './hotel-price-check.service';

const { business, timeout } = ErrorType;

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
])('the price check of a hotel room: %s', (_name, type, code, lost, toast) => {
  const showToast = vi.fn();
  const checkPrice = () => throwError(() => new AppError(type, code, '房价已变'));
  TestBed.configureTestingModule({
    providers: [
      HotelPriceCheckService,
      { provide: HotelPricingService, useValue: { checkPrice } },
      { provide: MeiTuanHotelQueryParamsService, useValue: { getMtMemberQueryParams: () => of({}) } },
      { provide: ToastService, useValue: { showToast } },
    ],
  });
  const price = TestBed.inject(HotelPriceCheckService);
  price.check({ room: {}, ratePlan: {} } as HotelSearchContext, 1);
  expect(price.lost()).toBe(lost);
  expect(showToast.mock.calls.flat()[0]).toBe(toast);
  expect(price.isChecking()).toBe(false);
});

it('checks the price with the position from the room search', () => {
  const checkPrice = vi.fn((_request: HotelPricingRequest) => of({ resultType: 'PriceMatched' }));
  const getMtMemberQueryParams = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      HotelPriceCheckService,
      { provide: HotelPricingService, useValue: { checkPrice } },
      { provide: MeiTuanHotelQueryParamsService, useValue: { getMtMemberQueryParams } },
      { provide: ToastService, useValue: {} },
    ],
  });
  const member = { coordinate: { lon: 104, lat: 30 }, deviceUniqueId: 'd' };
  const context = { room: {}, ratePlan: {}, member } as HotelSearchContext;
  TestBed.inject(HotelPriceCheckService).check(context, 1);
  expect(checkPrice.mock.lastCall![0]).toMatchObject(member);
  expect(getMtMemberQueryParams).not.toHaveBeenCalled();
});
