import type { Page } from '@playwright/test';
import { expect, front, isAt, moveTo, openHome, settled, test } from './app.ts';
import { searchFlights } from './flights.ts';
import { openHotels } from './hotels.ts';
import { directFlights } from './int-flights.ts';
import { openRailLogin, openTrainOrder, openTrains, storeTrip } from './trains.ts';

interface Finding {
  id: string;
  impact: string;
  nodes: { target: string[]; any: { message: string }[] }[];
}
declare const axe: { run(root: Document): Promise<{ violations: Finding[] }> };

/** Returns the serious accessibility problems of the current page. */
async function seriousFindings(page: Page): Promise<string[]> {
  await settled(page);
  // Finishes running animations first, because colours are paler during a fade. Endless animations, such as
  // those of spinners, can't be finished.
  await page.evaluate(() => {
    for (const animation of document.getAnimations())
      if (animation.effect?.getComputedTiming().endTime !== Infinity) animation.finish();
  });
  await page.addScriptTag({ path: 'node_modules/axe-core/axe.min.js' });
  const { violations } = await page.evaluate(() => axe.run(document));
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) => nodes.map(node => `${id}: ${node.target} (${node.any[0]?.message ?? ''})`));
}

/** The headings with which a screen reader announces the page, or the dialog over it. */
const titles = (page: Page) =>
  front(page)
    .getByRole('heading', { level: 1, includeHidden: true })
    .or(page.locator('ion-modal').getByRole('heading', { includeHidden: true }));

const tap = (name: string) => (page: Page) => front(page).getByText(name).first().click();
const press = (name: string) => (page: Page) =>
  front(page).getByRole('button', { name, exact: true }).click();
const to = (address: string) => (page: Page) => moveTo(page, address);
const openAbroad = (page: Page) => searchFlights(page, 'emp-lin-haiyue', '上海', '首尔');
const chooseAbroad = (page: Page) => directFlights(page).first().click();
const openBooking = async (page: Page) => {
  await openAbroad(page);
  await chooseAbroad(page);
  await press('预订')(page);
};
/** axe doesn't check what an alert covers. */
const closeAlert = async (page: Page) => {
  const alert = page.getByRole('alertdialog');
  await alert.getByRole('button').click();
  await expect(alert).toHaveCount(0);
};
const editFirst = (page: Page) => front(page).getByRole('button', { name: /^编辑/ }).click();
const orderAbroad = '/tabs/tmc/orders/intflight-detail/260100843';
const showPassenger = async (page: Page) => {
  const people = front(page).locator('app-order-travellers');
  await people.getByRole('button', { name: '展开' }).click();
  await people.getByText('乘机人1').click();
};
const toTrips = (name: string) => async (page: Page) => {
  await press(name)(page);
  for (const step of [/reason/, /passenger/]) {
    await isAt(page, step);
    if (step.test('passenger')) await front(page).getByRole('checkbox').first().click();
    await press('下一步')(page);
  }
  await isAt(page, /segment/);
  await front(page).getByRole('checkbox').first().click();
};
const openCity = (page: Page) => openHotels(page, 'emp-lin-haiyue');
const toProof = async (page: Page) => {
  await page.getByRole('button', { name: '登录', exact: true }).click();
  await page.getByRole('button', { name: '去核验' }).click();
};
const general = '/tabs/mine/general';
const hotelOrder = '/tabs/tmc/orders/hotel-detail/260100732';
const hotelRooms = '/tabs/tmc/hotel/list/room-list';
const trainOrder = '/tabs/tmc/orders/train-detail/260100733';

const screens: [name: string, shows: string, ...steps: ((page: Page) => Promise<void>)[]][] = [
  ['the home page', '酒店'],
  ['the itinerary tab', '全部订单', to('/tabs/tmc-route')],
  ['the approval tab', '我发起的', to('/tabs/tmc-approval')],
  ['the tab "我的"', '常用信息', to('/tabs/mine')],
  ['the travel policy page', '出差审批', to('/tabs/mine'), tap('差旅政策')],
  ['the order centre', '预订日期', to('/tabs/tmc-route'), tap('全部订单')],
  ['the settings page', '退出登录', to('/tabs/mine/setting')],
  ['the list of frequent travellers', '孙晓岚', to(general)],
  [
    'the form for a new traveller with missing fields',
    '必填项',
    to(general),
    to(`${general}/traveller-editor?isAdd=true`),
    tap('完成'),
  ],
  ['the form for a new address', '详细地址', to(general), to(`${general}/address?isAdd=true`)],
  ['the feedback form with missing fields', '必填项', to('/tabs/mine/feedback'), tap('提交反馈')],
  ['the detail page of a common order', '支付流水号', to('/tabs/mine/tmc-orders/common-detail/260100391')],
  ['the search form for flights', '查 询', to('/tabs/tmc/flight')],
  ['the search form for hotels', '查 询', to('/tabs/tmc/hotel')],
  ['the search form for trains', '仅支持成人票预订', to('/tabs/tmc/train')],
  ['the list of railway stations', '热门城市', to('/tabs/tmc/train'), to('/tabs/tmc/train/stations')],
  ['the notices of a train order', '退票说明', to(`${trainOrder}/notice`)],
  ['the detail page of a train order', '联系人信息', to(trainOrder)],
  [
    'the passenger details of a train order',
    '车票状态',
    to(trainOrder),
    page =>
      front(page)
        .getByRole('button', { name: /的详情/ })
        .click(),
  ],
  ['the refund confirmation of a train order', '应退票款', to(trainOrder), tap('退票'), tap('确认退票')],
  ['the train list', '二等座', storeTrip, to(`${trainOrder}/train-list`)],
  ['the seat classes of a train', '预订须知', storeTrip, to(`${trainOrder}/train-list`), tap('G101')],
  ['the 12306 login', '下次自动登录', openRailLogin],
  ['the phone verification of the 12306 login', '手机短信核验', openRailLogin, toProof],
  ['the city list of the hotel search', '热门城市', to('/tabs/tmc/hotel'), to('/tabs/tmc/hotel/city-list')],
  ['the list of international flights', '当地时间', openAbroad],
  ['the fares of an international flight', '退改签规则', openAbroad, chooseAbroad],
  ['the filters for international flights', '起飞时间', openAbroad, press('筛选')],
  ['the booking form for an international flight', '请选择乘机人', openBooking, tap('周予安')],
  [
    'the passenger form for an international flight with missing fields',
    '请输入证件号',
    openBooking,
    tap('周予安'),
    editFirst,
    press('确定'),
    closeAlert,
  ],
  ['the detail page of an international flight order', '联系人信息', to(orderAbroad), tap('展开')],
  ['the price details of an international flight order', '票面价', to(orderAbroad), tap('￥')],
  ['the passenger details of an international flight order', '乘客类型', to(orderAbroad), showPassenger],
  ['the refund reasons for an international flight', '其他', to(orderAbroad), press('退票')],
  ['the choice of an international flight for a refund', '选择退票行程', to(orderAbroad), toTrips('退票')],
  ['the choice of an international flight for a change', '请选择', to(orderAbroad), toTrips('改签')],
  ['the detail page of a hotel order', '房间信息', to(hotelOrder)],
  ['the price details of a hotel order', '订房金额', to(hotelOrder), tap('￥1396')],
  ['the refund form of a hotel order', '退订房间', to(hotelOrder), press('退订')],
  ['the choice of nights for a hotel refund', '退订日期', to(hotelOrder), press('退订'), tap('修改退订信息')],
  ['the hotel list', '区域位置', openCity],
  ['the filters for hotels', '星/钻级说明', openCity, tap('价格/星级')],
  [
    'the choice of colleagues for a hotel room',
    '人，每间房需选择1人',
    to(`${hotelRooms}/employee`),
    tap('林知远'),
  ],
  [
    'the form for a new hotel guest with missing fields',
    '必填项',
    to(`${hotelRooms}/customer-editor?mode=add`),
    tap('确定'),
  ],
  [
    'the choice of frequent travellers for a hotel room',
    '孙晓岚',
    to(`${hotelRooms}/hotel-traveller-list`),
    tap('孙晓岚'),
  ],
  [
    'the name form for a hotel guest with missing fields',
    '必填项',
    to(`${hotelRooms}/hotel-traveller-editor?mode=add`),
    tap('保存'),
  ],
  ['the keyword search for hotels', '行政区', openCity, page => front(page).getByRole('searchbox').click()],
];

for (const [name, shows, ...steps] of screens) {
  test(`${name}: no serious accessibility problems`, async ({ page }) => {
    await openHome(page, 'emp-lin-haiyue');
    for (const step of steps) await step(page);
    await expect(front(page).getByText(shows).first()).toBeVisible();
    await expect(titles(page)).not.toHaveCount(0);
    expect(await seriousFindings(page)).toEqual([]);
  });
}

test('booking a train: no serious accessibility problems', async ({ page, gateway }) => {
  await openTrainOrder(page, gateway, 'emp-lin-haiyue', { seatName: '一等座' });
  await tap('选择乘客')(page);
  await tap('周予安')(page);
  await expect(front(page).getByText('免费选座')).toBeVisible();
  expect(await seriousFindings(page)).toEqual([]);
  await front(page).getByRole('button', { name: '去付款' }).click();
  await expect(page.getByText('请填写超标原因').first()).toBeVisible();
  expect(await seriousFindings(page)).toEqual([]);
  await page.getByRole('button', { name: '取消', exact: true }).click();
  await front(page).getByRole('button', { name: '编辑周予安' }).click();
  await expect(front(page).getByText('所属部门')).toBeVisible();
  expect(await seriousFindings(page)).toEqual([]);
});

test('signing in: no serious accessibility problems', async ({ page }) => {
  await page.goto('/');
  const agree = page.getByRole('button', { name: '同意', exact: true });
  await expect(agree).toBeVisible();
  expect(await seriousFindings(page)).toEqual([]);
  await agree.click();
  await expect(agree).toBeHidden();
  expect(await seriousFindings(page)).toEqual([]);
});

test('choosing an identity: no serious accessibility problems', async ({ page }) => {
  await openHome(page, 'emp-lin-haiyue');
  await tap('切换身份')(page);
  await expect(page.getByRole('dialog', { name: '切换身份' })).toBeVisible();
  expect(await seriousFindings(page)).toEqual([]);
});

test.describe('with large text', () => {
  // Without `isMobile`, the browser ignores `text-size-adjust`.
  test.use({ isMobile: true });

  test('the addresses of hotels are not cut off', async ({ page }) => {
    await openCity(page);
    await page.addStyleTag({ content: '* { text-size-adjust: 130% !important }' });
    const address = front(page).locator('app-hotel-list-item .address').first();
    await expect(address).toHaveCSS('font-size', '15.6px');
    expect(await address.evaluate(({ scrollHeight, clientHeight }) => scrollHeight - clientHeight)).toBe(0);
  });

  test('the last words of an alert are not cut off', async ({ page }) => {
    await openHome(page, 'emp-lin-linjiang');
    await page.addStyleTag({ content: '* { text-size-adjust: 200% !important }' });
    await moveTo(page, '/tabs/gp-sk/hotel');
    await front(page).getByRole('tab', { name: '国际·港澳台' }).click();
    const message = page.locator('ion-alert .alert-message', { hasText: '请联系公司差旅管理员' });
    await expect(message).toHaveCSS('font-size', '30px');
    expect(await message.evaluate(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth)).toBe(0);
  });

  test('on an unfolded phone, the prices of trains are not printed over the times', async ({ page }) => {
    await page.setViewportSize({ width: 720, height: 800 });
    await openTrains(page, 'emp-lin-haiyue');
    await page.addStyleTag({ content: '* { text-size-adjust: 130% !important }' });
    const train = front(page)
      .locator('app-train-list-item', { hasText: /\.\d\d/ })
      .first();
    await expect(train.locator('.price')).toHaveCSS('font-size', '26px');
    const [time, price] = await Promise.all(
      ['.arrival', '.price'].map(part => train.locator(part).boundingBox()),
    );
    expect(price!.x).toBeGreaterThan(time!.x + time!.width);
  });
});
