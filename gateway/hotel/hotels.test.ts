/*
 * Tests hotel search, detail and price check by calling the handlers directly, without a server.
 * gateway creates a new state and returns helpers that follow the guest's steps: search lists
 * hotels, open gets the detail of one, and check confirms a price from that detail. The helpers of
 * one gateway share its state, so a price check can change what a later open returns.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type {
  Hotel,
  HotelPricingResult,
  HotelSearchParams,
  HotelSearchResult,
} from '../../src/app/hotel/records.ts';
import { day } from '../clock.ts';
import { ServerState } from '../server-state.ts';
import { hotelsArea, pricedStayOf } from './hotels.ts';
import { hotelWordsArea } from './words.ts';

/**
 * Two nights, so the tests divide `salesAmount` by 2 to get the price of one night.
 */
const stay = { checkInDate: day(1), checkOutDate: day(3) };
/**
 * The handlers of both areas in one table, because a search writes the history that the words area
 * reads.
 */
const calls = { ...hotelsArea.signedIn, ...hotelWordsArea.signedIn };

/**
 * The employee decides whether agreed prices are visible.
 */
function gateway(employee = 'emp-lin-haiyue') {
  const serverState = new ServerState();
  const send = <Answer>(path: string, body: object, query: Record<string, string> = {}): Answer =>
    calls[`/domestic-hotel-resource/front/v1/${path}`]({
      serverState,
      body,
      query,
      employeeToken: `employee-${employee}`,
      accountToken: 'account-13800138000',
      origin: '',
    }) as Answer;
  // `params` comes last, so a test can replace the city or the dates.
  const search = (params: HotelSearchParams = {}) =>
    send<Required<HotelSearchResult>>('hotelSearch/searchHotels', { cityCode: '5101', ...stay, ...params });
  const open = (hotelId: string) => send<Hotel>('hotelSearch/searchHotelDetail', { hotelId, ...stay });
  // Takes the detail as it was opened, not just the hotel id. A test can therefore check an old
  // detail after the price has changed.
  const check = (hotel: Hotel, planName: string, roomsCount = 1) => {
    const room = hotel.rooms!.find(({ ratePlans }) =>
      ratePlans!.some(({ ratePlanName }) => ratePlanName.includes(planName)),
    )!;
    const plan = room.ratePlans!.find(({ ratePlanName }) => ratePlanName.includes(planName))!;
    const { hotelDetailId } = hotel;
    const { roomCode } = room;
    const { ratePlanCode } = plan;
    return send<HotelPricingResult>('hotelSearch/hotelPricing', {
      hotelDetailId,
      roomCode,
      ratePlanCode,
      roomsCount,
      ...stay,
    });
  };
  return { serverState, send, search, open, check };
}

test('the pages of a search contain each hotel of the city once, in the requested order', () => {
  const { search } = gateway();
  const found: Hotel[] = [];
  // The loop has no condition of its own and ends when `hasNext` is false. Each further page
  // starts after the sort values of the last hotel found, and must repeat the same order.
  for (let page = search({ orderBy: 'PriceAsc' }); ;) {
    found.push(...page.hotels);
    if (!page.hasNext) break;
    page = search({ orderBy: 'PriceAsc', searchAfter: found.at(-1)!.sortValues });
  }
  const prices = found.map(({ minPrice }) => minPrice!);
  // A busy city has 45 hotels, which makes pages of 20, 20 and 5.
  assert.equal(new Set(found.map(({ hotelId }) => hotelId)).size, 45);
  assert.deepEqual(
    prices,
    prices.toSorted((a, b) => a - b),
  );
});

test('the list shows the price of the cheapest available room of each hotel', () => {
  const { search, open } = gateway();
  // Without an order, the first page holds hotels 1 to 20, so each trait is tested, including the
  // hotel that is sold out.
  for (const { hotelId, minPrice } of search().hotels) {
    const plans = open(hotelId!).rooms!.flatMap(({ ratePlans }) => ratePlans!);
    const free = plans.filter(({ roomCount }) => roomCount);
    // If no plan has a free room, the list still shows a price, the lowest of all plans.
    const nights = (free.length ? free : plans).map(({ salesAmount }) => Math.round(salesAmount / 2));
    assert.equal(minPrice, Math.min(...nights), hotelId);
  }
});

test('only organisations with agreed prices see them', () => {
  const only: HotelSearchParams = { searchProtocolType: 'ProtocolPriceOnly' };
  assert.ok(gateway().search(only).hotels.length > 3);
  assert.equal(gateway('emp-lin-member').search(only).hotels.length, 0);
});

test('a confirmed price is kept for the order; expired and changed prices return their reason', () => {
  const { serverState, open, check } = gateway();
  // The trait of hotel 20 makes its price checks fail. This detail is opened before the first
  // check, so it shows the price before the rise.
  const failsAtPriceCheck = open('5101-20');
  assert.equal(check(failsAtPriceCheck, '尾房').resultType, 'PriceExpired');
  assert.equal(check(failsAtPriceCheck, '特惠').resultType, 'PriceChanged');
  // The check above raised the price. A newly opened detail already shows the higher one, so shown
  // and current price agree.
  const { resultType, pricingResultId } = check(open('5101-20'), '特惠', 2);
  assert.equal(resultType, 'PriceMatched');
  const kept = pricedStayOf({ serverState }, pricingResultId!)!;
  assert.deepEqual(
    [kept.checkInDate, kept.roomsCount, kept.amount],
    [stay.checkInDate, 2, 2 * kept.plan.salesAmount],
  );
  // Four rooms are more than this plan has left. That is thrown as a refusal, not returned as a
  // result type.
  assert.throws(() => check(open('5101-17'), '不含早', 4), { code: 4 });
});

test('the search history of a city contains each place once, the latest first', () => {
  const { send, search } = gateway();
  search({ keyWord: '软件园' });
  search({ condition: { position: '春熙路', tipWordType: 'BusinessZone' } });
  // Repeats the first search, which must move its entry to the front and not add a second one.
  search({ keyWord: '软件园' });
  const history = (cityCode: string) =>
    send<{ name: string }[]>('tipWord/searchHistoryTipWords', {}, { cityCode }).map(({ name }) => name);
  assert.deepEqual([history('5101'), history('3101')], [['软件园', '春熙路'], []]);
});
