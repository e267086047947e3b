import type { Page } from '@playwright/test';
import { drawFinger, expect, front, storeSession, test } from './app.ts';

const tab = (page: Page, name: string) => page.locator('ion-tab-button', { hasText: name });
const requests = 'userOrder/getOrders';

test('the itinerary loads page by page, and reloads on each visit of the tab', async ({ page, gateway }) => {
  await storeSession(page, 'emp-lin-haiyue');
  await page.goto('/');
  await tab(page, '行程').click();
  const cards = front(page).locator('app-order-card');
  await expect(cards).toHaveCount(10);
  expect(await gateway.calls(requests)).toHaveLength(1);

  await cards.last().scrollIntoViewIfNeeded();
  await expect(front(page).getByText('没有更多了...')).toBeVisible();
  const all = await cards.count();
  expect(all).toBeGreaterThan(10);
  const [first, second] = (await gateway.calls(requests)).map(call => call.body);
  expect(first).toEqual({ pageSize: 10, queryCategory: 'ToTravel' });
  expect(second['searchAfter']).toHaveLength(2);

  // The itinerary doesn't load again when the user returns from an order.
  await front(page).locator('app-order-card[icon="train-icon"]').last().click();
  await expect(page).toHaveURL(/tmc-route\/train-detail\/\d+$/);
  await front(page).getByRole('button', { name: '返回' }).click();
  await expect(cards).toHaveCount(all);
  expect(await gateway.calls(requests)).toHaveLength(2);

  await tab(page, '我的').click();
  await expect(front(page).getByText('我的订单')).toBeVisible();
  await tab(page, '行程').click();
  await expect(cards).toHaveCount(10);
  expect(await gateway.calls(requests)).toHaveLength(3);
});

test('the last of three quick taps on the tabs opens its page', async ({ page }) => {
  await storeSession(page, 'emp-lin-haiyue');
  await page.goto('/');
  await expect(tab(page, '我的')).toBeVisible();
  // The page taps by itself: on a busy machine, taps of the test would come too late.
  await page.locator('ion-tab-button').evaluateAll(async (tabs: HTMLElement[]) => {
    for (const name of ['行程', '我的', '行程']) {
      tabs.find(({ textContent }) => textContent.includes(name))!.click();
      await new Promise(done => setTimeout(done, 100));
    }
  });
  await expect(front(page).locator('app-order-card')).toHaveCount(10);
});

test('on a short screen, the itinerary starts at its first heading again when its tab opens', async ({
  page,
}) => {
  await page.setViewportSize({ width: 320, height: 480 });
  await storeSession(page, 'emp-lin-haiyue');
  await page.goto('/');
  await tab(page, '行程').click();
  const heading = front(page).locator('app-time-line h2').first();
  await expect(heading).toBeInViewport();
  await front(page).locator('app-order-card').last().scrollIntoViewIfNeeded();
  await expect(heading).not.toBeInViewport();
  await tab(page, '我的').click();
  await expect(front(page).getByText('我的订单')).toBeVisible();
  await tab(page, '行程').click();
  await expect(heading).toBeInViewport();
});

test.describe(() => {
  test.use({ animated: true });

  test('pulling down reloads the itinerary after an error, and works again afterwards', async ({
    page,
    gateway,
    troubles,
  }) => {
    troubles.expect('系统繁忙');
    await storeSession(page, 'emp-lin-linjiang');
    await page.goto('/');
    await expect(tab(page, '行程')).toBeVisible();
    await gateway.next({ path: requests, envelope: { code: 500, message: '系统繁忙' } });
    await tab(page, '行程').click();
    await expect(front(page).getByText('系统繁忙')).toBeVisible();

    const refresher = front(page).locator('ion-refresher');
    for (const requestCount of [2, 3]) {
      await pullDown(page);
      await expect.poll(async () => (await gateway.calls(requests)).length).toBe(requestCount);
      await expect(front(page).locator('app-order-card')).toHaveCount(5);
      await expect(refresher).toBeHidden();
    }
    await page.mouse.move(180, 400);
    await page.mouse.wheel(0, 300);
    await expect(front(page).locator('app-order-card').first()).not.toBeInViewport();
  });
});

/** Pulls the list down to load it again. The list reacts to a finger only, not to the mouse. */
const pullDown = (page: Page) =>
  drawFinger(page, ...Array.from({ length: 11 }, (_, step) => [180, 200 + step * 20] as const));
