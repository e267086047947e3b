import { expect, front, moveTo, openHome, test } from './app.ts';

const user = 'emp-lin-haiyue';
const centre = '/tabs/tmc/orders';

type Change = (data: Record<string, unknown>) => unknown;
const nothing: Change = () => null;

const pages: [name: string, address: string, request: string, change: Change, expected: string][] = [
  ['the itinerary of a user without orders', '/tabs/tmc-route', 'userOrder/getOrders', nothing, '无行程安排'],
  ['the order list of a user without orders', centre, 'userOrder/getOrders', nothing, '无订单信息'],
  [
    'a flight order whose delivery address has no texts',
    `${centre}/flight-detail/260100921`,
    'getFlightOrderDetail',
    ({ flightOrderOperation, ...order }) => ({
      ...order,
      distributionSummary: { distribution: { consignee: null, defaulted: false } },
      flightOrderOperation: { ...(flightOrderOperation as object), canApplyReimbursement: true },
    }),
    '补开报销凭证',
  ],
  [
    'a hotel order abroad without numbers',
    `${centre}/inthotel-detail/260100844`,
    'intHotel/getOrderDetail',
    order => ({ ...order, bigOrderNo: null, days: null, roomsCount: null }),
    '4晚',
  ],
  [
    'the refund of a stay abroad for which no service fee is charged',
    `${centre}/inthotel-detail/260100844/refund-confirm?refundItems=2601008441.1-1`,
    'getReturningServiceFee',
    nothing,
    '退还费用￥1027',
  ],
];

for (const [name, address, request, change, expected] of pages) {
  test(`${name} shows no placeholders for missing fields`, async ({ page }) => {
    await page.route(`**/${request}*`, async route => {
      const response = await route.fetch();
      const { data, ...envelope } = await response.json();
      await route.fulfill({ response, json: { ...envelope, data: change(data) } });
    });
    await openHome(page, user);
    await moveTo(page, address);
    await expect(front(page)).toContainText(expected);
    await expect(front(page)).not.toContainText(/undefined|NaN|null|---/);
  });
}
