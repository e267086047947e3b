import type { Page } from '@playwright/test';
import type { HotelOrder, HotelPlaceOrderRequest } from '../src/app/hotel/booking/order-records.ts';
import type { OrderListResult } from '../src/app/mine/orders/records.ts';
import { type Gateway, expect, front, isAt, loseAnswer, test } from './app.ts';
import { bookRoom, openBooking, openRooms } from './hotels.ts';

const button = (page: Page, name: string | RegExp) => front(page).getByRole('button', { name });
const submit = (page: Page) => button(page, '提交订单');
const yuan = async (page: Page) =>
  Number((await front(page).locator('app-fee-foot strong').textContent())!.replace('￥', ''));

/** The orders of that user in the hotel of the form, as the gateway has them. */
async function ordersHere(gateway: Gateway, employee: string, hotelName: string): Promise<HotelOrder[]> {
  const path = '/order-service/front/v1/userOrder/getOrders';
  const { orders } = await gateway.ask<OrderListResult>(employee, path, { pageSize: 100 });
  const here = orders.filter(({ hotel }) => hotel?.hotelNameCn === hotelName);
  return Promise.all(
    here.map(({ id }) => gateway.ask<HotelOrder>(employee, `/front/v1/hotel/getOrderDetail?orderId=${id}`)),
  );
}

const hotelName = async (page: Page) => (await front(page).locator('ion-title').textContent())!.trim();

const self = 'emp-zhou-haiyue';

for (const step of ['placeOrder', 'getOrderDetail', 'preBill']) {
  test(`the answer to ${step} is lost: one order, paid once`, async ({ page, gateway, troubles }) => {
    troubles.expect('net::ERR_FAILED');
    if (step === 'preBill') troubles.expect('请求错误');
    await openBooking(page, self, 1, '不含早');
    await expect(front(page).getByText('周予安').first()).toBeVisible();
    const name = await hotelName(page);
    await loseAnswer(page, step);
    await submit(page).dblclick();
    if (step === 'placeOrder') {
      const alert = page.locator('ion-alert', { hasText: '订单可能已提交' });
      await alert.getByRole('button', { name: '取消' }).click();
      await submit(page).dblclick();
    }
    if (step === 'preBill') {
      await page.getByRole('button', { name: '支付', exact: true }).dblclick();
      await page.getByRole('button', { name: '确定' }).click();
    } else {
      await isAt(page, /orders\/hotel-detail\/\d+$/);
      await button(page, '去支付').dblclick();
      await page.getByRole('button', { name: '支付', exact: true }).dblclick();
    }
    await isAt(page, /\/success/);
    const orders = await ordersHere(gateway, self, name);
    expect(orders.map(({ paymentStatus }) => paymentStatus)).toEqual(['PreBilled']);
  });
}

test('a price that has gone leads back to the rooms, which are asked for anew', async ({ page, gateway }) => {
  await openBooking(page, self, 19, '特惠');
  const window = page.locator('app-alert-window');
  await expect(window).toContainText('房价已变为');
  const asked = (await gateway.calls('searchHotelDetail')).length;
  await window.getByRole('button', { name: '确定' }).click();
  await isAt(page, /room-list$/);
  await expect.poll(async () => (await gateway.calls('searchHotelDetail')).length).toBe(asked + 1);
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await bookRoom(page, '特惠');
  await expect(submit(page)).toBeEnabled();
  await expect(window).toHaveCount(0);
});

test('nobody orders before the fees are known; a failed form can be tried again', async ({
  page,
  gateway,
  troubles,
}) => {
  troubles.expect('503', '服务暂不可用');
  await gateway.next({ path: 'getBookingServiceFee', status: 503 });
  await openBooking(page, self, 1, '不含早');
  await page.getByRole('button', { name: '知道了' }).click();
  await expect(submit(page)).toBeDisabled();
  await expect(front(page).locator('app-fee-foot strong')).toHaveText('￥---');
  await button(page, '重试').click();
  await expect(submit(page)).toBeEnabled();
  expect(await yuan(page)).toBeGreaterThan(0);
});

interface Stay {
  employee: string;
  hotel: number;
  plan: string;
  nights?: number;
  /** Picked by name where the user may book for others. */
  guests?: string[];
}
const stays: Record<string, Stay> = {
  'one night with a service fee': { employee: self, hotel: 1, plan: '不含早' },
  'three nights at an agreed price': { employee: self, hotel: 11, plan: '协议价', nights: 3 },
  'two rooms for colleagues': {
    employee: 'emp-lin-haiyue',
    hotel: 1,
    plan: '含双早',
    nights: 2,
    guests: ['周予安', '许念'],
  },
  'two private rooms': {
    employee: 'emp-lin-member',
    hotel: 1,
    plan: '不含早',
    nights: 2,
    guests: ['孙晓岚', '曾国平'],
  },
};

for (const [title, { employee, hotel, plan, nights = 1, guests }] of Object.entries(stays)) {
  test(`footer, request and charge are one figure: ${title}`, async ({ page, gateway }) => {
    await openRooms(page, employee, hotel);
    if (nights > 1) {
      await button(page, /今天.*1 晚/).click();
      const days = page.locator('app-calendar-month button:not([aria-disabled])');
      await days.nth(2).click();
      await days.nth(2 + nights).click();
      await expect(button(page, new RegExp(`${nights} 晚`))).toBeVisible();
    }
    await bookRoom(page, plan);
    if (guests) {
      await button(page, '2间').click();
      await front(page).getByText('每间需选择1位入住人').first().click();
      for (const name of guests) await front(page).locator('ion-item', { hasText: name }).click();
      await button(page, '确定').click();
      await isAt(page, /fill-order$/);
    }
    await expect(submit(page)).toBeEnabled();
    const total = await yuan(page);
    await button(page, '明细').click();
    await expect(front(page).locator('app-hotel-fee-detail h2')).toContainText(`￥${total}`);
    const name = await hotelName(page);
    const sheet = page.locator('app-credit-pay, app-payment-picker');
    // The price may still be on its way.
    await expect(async () => {
      if (!(await sheet.isVisible())) await submit(page).click({ timeout: 2000 });
      await expect(sheet).toBeVisible({ timeout: 5000 });
    }).toPass();
    await expect(sheet).toContainText(`￥${total}`);

    const requests = await gateway.calls('placeOrder');
    expect(requests).toHaveLength(1);
    const [{ body }] = requests as unknown as { body: HotelPlaceOrderRequest }[];
    expect(body.travelers.map(guest => guest.name)).toEqual(guests ?? ['周予安']);
    const [order] = await ordersHere(gateway, employee, name);
    expect(Number(order.paymentAmount)).toBe(total);
    expect(order.guests?.map(guest => guest.guestName)).toEqual(guests ?? ['周予安']);
  });
}
