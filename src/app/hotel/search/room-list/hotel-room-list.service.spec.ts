import { TestBed } from '@angular/core/testing';
import { Subject, of } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import { FrontHotelSearchHttpService } from '../../front-hotel-search-http.service';
import { MeiTuanHotelQueryParamsService } from '../../mei-tuan-hotel-query-params.service';
import type { Hotel, HotelDetailQuery, HotelRatePlan, HotelRoom } from '../../records';
import { HotelSearchService } from '../hotel-search.service';
import { HotelRoomListService } from './hotel-room-list.service';

const plan: HotelRatePlan = {
  ratePlanCode: 'p',
  ratePlanName: '不含早',
  supplier: 'Wjs',
  salesAmount: 300,
  dayPrices: [],
  roomCount: 2,
};
const room: HotelRoom = { roomCode: 'r', roomName: '大床房', supplier: 'Wjs', ratePlans: [plan] };
const hotel = (hotelName: string): Hotel => ({ hotelName, rooms: [room] });
const offer = { room, ratePlan: plan };

const member = { coordinate: { lon: 104, lat: 30 }, deviceUniqueId: 'd' };

function setUp() {
  const calls: { query: HotelDetailQuery; answer: Subject<Hotel> }[] = [];
  const pushed: string[] = [];
  const searchHotelDetail = (query: HotelDetailQuery) => {
    const answer = new Subject<Hotel>();
    calls.push({ query, answer });
    return answer;
  };
  const members = { getMtMemberQueryParams: () => of(member) };
  const storage = { sessionChange$: new Subject(), saveValue: () => Promise.resolve() };
  const push = async (segment: string) => pushed.push(segment);
  TestBed.configureTestingModule({
    providers: [
      HotelRoomListService,
      { provide: FrontHotelSearchHttpService, useValue: { searchHotelDetail } },
      { provide: MeiTuanHotelQueryParamsService, useValue: members },
      { provide: StorageService, useValue: storage },
      { provide: LoadingService, useValue: { cover: (_text: string, request: unknown) => request } },
      { provide: RouterService, useValue: { push } },
      { provide: ToastService, useValue: { show: async () => undefined } },
    ],
  });
  const search = TestBed.inject(HotelSearchService);
  void search.setHotelId('h1', ['2030-01-01', '2030-01-02']);
  const rooms = TestBed.inject(HotelRoomListService);
  return { calls, pushed, search, rooms };
}

it('never shows the prices of other dates', () => {
  const { calls, search, rooms } = setUp();
  rooms.open({});
  calls[0].answer.next(hotel('first'));
  rooms.onPickDateComplete(['2030-01-05', '2030-01-07']);
  expect(rooms.hotel()).toBeUndefined();
  expect(search.searchParams?.checkInDate).toBe('2030-01-05');
  rooms.onPickDateComplete(['2030-01-08', '2030-01-09']);
  calls[2].answer.next(hotel('last'));
  calls[1].answer.next(hotel('late'));
  expect(rooms.hotel()?.hotelName).toBe('last');
  expect(search.searchContext.member).toEqual(member);

  search.emitPriceExpired();
  expect(rooms.hotel()?.hotelName).toBe('last');
  calls[3].answer.error(new Error('offline'));
  expect([rooms.hotel(), !!rooms.failure()]).toEqual([{ hotelName: 'last', rooms: [] }, true]);
  rooms.startQuery();
  expect(calls[4].query).toMatchObject({ hotelId: 'h1', checkInDate: '2030-01-08' });
});

it('the hotel list loads again only if the user chooses other dates', () => {
  const { search, rooms } = setUp();
  rooms.open({});
  const loads: unknown[] = [];
  search.watchSearchParams().subscribe(params => loads.push(params?.checkOutDate));
  rooms.onPickDateComplete(['2030-01-01', '2030-01-02']);
  rooms.onPickDateComplete(['2030-01-01', '2030-01-03']);
  expect(loads).toEqual(['2030-01-02', '2030-01-03']);
});

it('rooms left open overnight are reloaded for the nights that can still be booked', () => {
  const at = (time: string) => vi.setSystemTime(new Date(`2026-12-${time}+08:00`));
  vi.useFakeTimers();
  at('27T23:57');
  const { calls, search, rooms } = setUp();
  void search.setHotelId('h1', ['2026-12-27', '2026-12-30']);
  rooms.open({});
  at('28T00:04');
  rooms.refreshDays();
  expect(calls.map(({ query }) => query.checkInDate)).toEqual(['2026-12-27']);
  at('28T06:00');
  rooms.refreshDays();
  expect(calls[1].query).toMatchObject({ checkInDate: '2026-12-28', checkOutDate: '2026-12-30' });
  // The search must have the new dates, too, because the previous page, the hotel list, shows them.
  expect([rooms.pickedDays(), search.searchParams?.checkInDate]).toEqual([
    ['2026-12-28', '2026-12-30'],
    '2026-12-28',
  ]);
  vi.useRealTimers();
});

it('takes the hotel, dates and travel type from an order that is booked again', () => {
  const { calls, search, rooms } = setUp();
  rooms.open({
    hotelCode: 'h2',
    dateRange: ['2030-02-01', '2030-02-03'],
    cityCode: '5101',
    isOnBusiness: 'false',
  });
  expect(calls[0].query).toMatchObject({
    hotelId: 'h2',
    cityCode: '5101',
    checkInDate: '2030-02-01',
    checkOutDate: '2030-02-03',
  });
  const { hotelId, isOnBusiness, searchParams } = search.searchContext;
  expect([hotelId, isOnBusiness, searchParams?.checkOutDate]).toEqual(['h2', false, '2030-02-03']);
});

describe('a booking from the room list', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it('opens for the first tap only, and not after the user has left', async () => {
    const { calls, pushed, search, rooms } = setUp();
    rooms.open({});
    calls[0].answer.next(hotel('first'));
    const other = { ...plan, ratePlanCode: 'other' };
    rooms.onPlaceOrder(offer);
    rooms.onPlaceOrder({ room, ratePlan: other });
    expect(search.searchContext.ratePlan).toBe(plan);
    rooms.clearBookingFormTimer();
    await vi.advanceTimersByTimeAsync(600);
    expect(pushed).toEqual([]);
    rooms.onPlaceOrder({ room, ratePlan: other });
    await vi.advanceTimersByTimeAsync(600);
    expect([pushed, search.searchContext.ratePlan]).toEqual([['fill-order'], other]);
  });

  it('uses the hotel and dates of the page, even if the search has changed under another tab of the tab bar', () => {
    const { calls, search, rooms } = setUp();
    search.updateTravelType(true);
    rooms.open({});
    calls[0].answer.next(hotel('first'));
    search.updateTravelType(false);
    void search.setHotelId('h9', ['2030-03-01', '2030-03-04']);
    void search.setHotelDetail(hotel('other'));
    rooms.onPlaceOrder(offer);
    expect(search.searchContext).toMatchObject({
      hotelId: 'h1',
      isOnBusiness: true,
      hotel: { hotelName: 'first' },
      searchParams: { checkInDate: '2030-01-01', checkOutDate: '2030-01-02' },
    });
  });

  it('has the travel type of its own search, even if another search has changed only that', async () => {
    const { calls, search, rooms } = setUp();
    search.updateTravelType(true);
    rooms.open({});
    calls[0].answer.next(hotel('first'));
    search.updateTravelType(false);
    rooms.onPlaceOrder(offer);
    expect(search.searchContext.isOnBusiness).toBe(true);
    // The user changes the travel type in the booking form. The next room must be booked with this type.
    await vi.advanceTimersByTimeAsync(600);
    search.updateTravelType(false);
    rooms.willEnter();
    rooms.onPlaceOrder(offer);
    expect(search.searchContext.isOnBusiness).toBe(false);
  });
});
