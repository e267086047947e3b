/*
 * Checks how order records become the facts, insurances and persons that the authorisation details
 * show. Small partial records go through the real functions, and the tests compare labels, values
 * and counts. The casts let a record leave out fields that its test does not need.
 */
import type {
  FlightOrderDetail,
  FlightOrderPassenger,
  FlightOrderRoute,
  FlightOrderTicket,
} from '@app/flight/shared/order-records';
import { orderDetailInfo } from '../order-detail/order-detail-info';
import { setupInsuranceInfo } from './insurances';
import { FactGroup, flightPassengerFacts, hotelGuestFacts, trainPassengerFacts } from './person-facts';

/**
 * Turns each group into one string, its title followed by its labels. The filter drops a missing
 * title, so a group with only the labels 姓名 and 证件类型 gives "姓名 证件类型".
 */
const labels = (groups: FactGroup[]) =>
  groups.map(({ title, facts }) => [title, ...facts.map(({ label }) => label)].filter(Boolean).join(' '));

/**
 * Spreads part last, so a test can replace the default name or even the tickets.
 */
const passenger = (part: Partial<FlightOrderPassenger>, ...tickets: Partial<FlightOrderTicket>[]) =>
  ({ passengerName: '林知远', flightOrderTicketBos: tickets, ...part }) as FlightOrderPassenger;

it('shows the available details of a flight passenger, and one text for each violated rule', () => {
  // The two rules name their reasons differently, lowPriceReasonText and preDaysReasonMsg, yet
  // both must end up in the same list.
  const overrunInfo = {
    authorizeStatus: 'None',
    lowPriceOverrun: true,
    lowPriceWarningMsg: '非最低价',
    lowPriceReasonText: '同行',
    preDaysWarningMsg: '未提前预订',
    preDaysReasonMsg: '急事',
  };
  const groups = flightPassengerFacts(passenger({ mobile: '1' }, { overrunInfo }));
  expect(labels(groups).slice(1)).toEqual(['机票信息 机票状态 值机信息', '授权状态 违背标准 违背原因']);
  expect(groups[2].facts.map(({ lines }) => lines)).toEqual([
    undefined,
    ['非最低价', '未提前预订'],
    ['同行', '急事'],
  ]);
});

it.each([
  ['NotApply', '/card.pdf', undefined],
  [undefined, '/card.pdf', undefined],
  ['Success', '/card.pdf', '/card.pdf'],
])('shows a boarding pass only after the check-in: %s', (netCheckInStatus, path, shown) => {
  const [, tickets] = flightPassengerFacts(passenger({}, { netCheckInStatus, boardingCardFilePath: path }));
  expect(tickets.facts[1].boardingCardFilePath).toBe(shown);
});

it.each([
  ['IdCard', '姓名 证件类型 证件号码'],
  ['Passport', '姓名 证件类型 证件号码 出生日期 性别'],
])('the details of a traveller with the document %s: %s', (docType, expected) => {
  expect(labels(trainPassengerFacts({ passengerName: '林', docType }))[0]).toBe(expected);
});

// An empty approvalInfo must not hide the status and number that stand in the passenger itself.
it.each([
  ['in the record of the approval', { approvalInfo: { approvalStatus: 'Passed', approvalNo: 'A1' } }],
  ['in the passenger', { approvalStatus: 'Passed', approvalNo: 'A1', approvalInfo: {} }],
])('the travel approval of a train passenger stands %s', (_, fields) => {
  const shown = trainPassengerFacts({ passengerName: '林', ...fields }).at(-1)!;
  expect(shown.facts.map(({ label, value }) => [label, value])).toEqual([
    ['审批状态', 'Passed'],
    ['审批单号', 'A1'],
  ]);
});

it('a guest who pays for the room has no department that pays', () => {
  const approvalInfo = { approvalStatus: 'Passed' };
  expect(labels(hotelGuestFacts({ guestName: '林', payMode: 'Personally', approvalInfo }))).toHaveLength(1);
});

it('an insurance belongs to the route of its ticket and keeps its own description', () => {
  const insurance = (insuranceProductCode: string, insuranceDescription?: string) => ({
    insuranceProductCode,
    insuranceDescription,
    unitPrice: 30,
  });
  // Both routes have the same content, so only their identity tells them apart when indexOf looks
  // them up below.
  const routes: FlightOrderRoute[] = [{ segments: [] }, { segments: [] }];
  const passengers = [
    passenger({}, {}, { insurance: [insurance('A', '意外'), insurance('B')] }),
    passenger({}, { insurance: [insurance('C', '延误')] }),
  ];
  const items = setupInsuranceInfo({ passengers, routes });
  // B has no description and is expected to show 意外, the text of A on the same ticket, while C
  // keeps its own.
  expect(items.map(item => [item.insurance.insuranceProductCode, item.description])).toEqual([
    ['A', '意外'],
    ['B', '意外'],
    ['C', '延误'],
  ]);
  // A and B are on the second ticket of their passenger and so get route 1. C is on a first ticket
  // and gets route 0.
  expect(items.map(item => routes.indexOf(item.route!))).toEqual([1, 1, 0]);
});

it('an authorisation counts the insurances of all tickets, as the order does', () => {
  const insured = { insurance: [{ insuranceProductCode: 'A', unitPrice: 30 }] };
  // Two passengers with two insured tickets each make 2 × 2 = 4 insurances of code A. They are
  // merged into one entry whose unit price stays 30.
  const order = {
    passengers: [passenger({}, insured, insured), passenger({}, insured, insured)],
    routes: [],
  };
  expect(orderDetailInfo(order as unknown as FlightOrderDetail, 'Flight')!.insurances).toEqual([
    { code: 'A', unitPrice: 30, count: 4 },
  ]);
});

it('an order without tickets still shows its passengers', () => {
  // The tickets are null here, not an empty list, so all three functions below must cope with
  // null.
  const waiting = { passengerName: '林知远', flightOrderTicketBos: null } as unknown as FlightOrderPassenger;
  const order = { passengers: [waiting], routes: [] } as unknown as FlightOrderDetail;
  expect(orderDetailInfo(order, 'Flight')).toMatchObject({ persons: [{ name: '林知远' }], insurances: [] });
  expect(labels(flightPassengerFacts(waiting))).toHaveLength(1);
  expect(setupInsuranceInfo(order)).toEqual([]);
});
