/*
 * Checks the two things that a refund builds from the user's selection: the request for the
 * gateway, and the terms that the user confirms. The cases are partial objects cast to the order
 * types, so a function that starts to read another field needs it added here. The terms are
 * compared in parts, the costs in one group and the trip lines in another.
 */
import type { RefundMode } from '@app/core/constants';
import type { FlightOperationParams, FlightOrderDetail } from '../../shared/order-records';
import { refundRequest, refundTerms } from './refund';

const params = (payMode: string, reason = '行程取消') =>
  ({ order: { id: '7', payMode }, reason, ticketIds: 'a,b' }) as FlightOperationParams;
const back: RefundMode = 'RefundByBackTrack';
const deposit: RefundMode = 'RefundToPreDepositAccount';
const common = { orderId: '7', ticketIds: 'a,b' };

// The request must have exactly these fields. `toStrictEqual` also fails if it has others that are
// `undefined`.
it.each([
  [
    'an order paid on credit names the reason but no refund method',
    params('CorpCredit'),
    undefined,
    { ...common, returnReason: '行程取消' },
  ],
  ['an order paid on credit can leave out the reason', params('CorpCredit', ''), undefined, common],
  [
    'a personal payment names the original payment method, wherever the gateway lists it',
    params('Personally', ''),
    [deposit, back],
    { ...common, refundMode: back, withdrawFromPreDepositAccount: false },
  ],
  [
    'a personal payment names the only refund method that the gateway offers',
    params('Personally', ''),
    [deposit],
    { ...common, refundMode: deposit, withdrawFromPreDepositAccount: false },
  ],
  [
    'a personal payment names no refund method if the gateway offers none',
    params('Personally', ''),
    [],
    { ...common, withdrawFromPreDepositAccount: false },
  ],
])('the refund request for %s', (_case, selection, refundableModes, request) => {
  // With `undefined`, the `&&` passes on no modes at all, while an empty list is truthy and still
  // passes an object with an empty `refundableModes`.
  expect(refundRequest(selection, refundableModes && { refundableModes })).toStrictEqual(request);
});

describe('the refund fee', () => {
  // Without a second argument the fee is `undefined`. `refundFee` treats it like 0, because
  // `Number` gives NaN or 0 and both are falsy.
  const ticket = (ticketId: string, returnTicketFee?: number) => ({ feeInfo: { ticketId, returnTicketFee } });
  const passengers = [
    { passengerName: '甲', flightOrderTicketBos: [ticket('a', 0.1), ticket('b', 50)] },
    { passengerName: '乙', flightOrderTicketBos: [ticket('c', 0.2), ticket('d', 0)] },
    { passengerName: '丙', flightOrderTicketBos: [ticket('e'), ticket('f')] },
  ] as FlightOperationParams['passengers'];
  const route = (returnPolicy?: string) => ({ segments: [{ bunkPolicy: { returnPolicy } }] });
  // Each rule makes one route, so a single rule gives a one-way order. `routeIndexs` can stay [0,
  // 1] even then, as it is only read at the positions of existing routes.
  const costsOf = (ticketIds: string, ...rules: (string | undefined)[]) => {
    const order = { passengers, routes: rules.map(route) } as FlightOrderDetail;
    const { routes } = order;
    const selected = { order, passengers, routes, routeIndexs: [0, 1], ticketIds } as FlightOperationParams;
    return refundTerms(selected, order).costs.map(({ name, text }) => `${name} ${text}`);
  };

  // For "a,c" the fees 0.1 and 0.2 must read ￥0.30, although plain floating-point addition gives
  // 0.30000000000000004.
  it.each([
    ['a,c', ['2张客票退票费合计 ￥0.30']],
    // Ticket "d" has a refund fee of 0 and ticket "e" has none. Both mean that the fee is unknown, so the
    // fare rules must show.
    ['a,d', ['去程退票费 收取40%', '返程退票费 不可退票']],
    ['e', ['去程退票费 收取40%', '返程退票费 不可退票']],
  ])('of the tickets %s', (ticketIds, costs) => {
    expect(costsOf(ticketIds, '收取40%', '不可退票')).toEqual(costs);
  });

  it('is shown once if the rules are alike or unknown', () => {
    // Two equal rules leave one entry in the set, so the name carries no trip word.
    expect(costsOf('d', '收取40%', '收取40%')).toEqual(['退票费 收取40%']);
    expect(costsOf('d', '')).toEqual(['退票费 按航空公司规定执行']);
  });
});

it.each([
  ['both trips', [0, 1], ['去程 上海-北京 12月28日 08:00', '返程 北京-上海 12月30日 09:00']],
  ['the outbound trip', [0], ['仅退去程 上海-北京 12月28日 08:00']],
  ['the return trip', [1], ['仅退返程 北京-上海 12月30日 09:00']],
])('the question before a refund of %s names them', (_case, routeIndexs, lines) => {
  const flight = (departureCityName: string, arrivalCityName: string, departureDateTime: string) => ({
    segments: [{ departureCityName, arrivalCityName, departureDateTime }],
  });
  const all = [flight('上海', '北京', '2026-12-28 08:00'), flight('北京', '上海', '2026-12-30 09:00')];
  const order = { passengers: [], routes: all } as unknown as FlightOrderDetail;
  // For [1], the return flight sits at position 0 of `routes`, so its trip word has to come from
  // `routeIndexs[0]`, which is 1, and not from the position.
  const routes = routeIndexs.map(index => all[index]);
  const selected = { order, passengers: [], routes, routeIndexs, ticketIds: '' };
  const { about } = refundTerms(selected as unknown as FlightOperationParams, order);
  // The first entry holds the joined passenger names, which aren't tested here, so it is cut off.
  expect(about.slice(1)).toEqual(lines);
});
