import type { Page } from '@playwright/test';
import { type Gateway, expect, front, isAt, test } from './app.ts';
import { searchFlights, understood } from './flights.ts';
import { directFlights } from './int-flights.ts';

const rows = (page: Page) => front(page).locator('app-int-flight-item .row');
const yuan = async (page: Page, place: string) =>
  Number((await front(page).locator(place).first().textContent())!.replace(/\D/g, ''));
const searched = async (gateway: Gateway) =>
  (await gateway.calls('search/searchFlights')).filter(({ path }) => path.endsWith('searchFlights'));

const openList = async (page: Page, isRoundTrip: boolean, employee = 'emp-lin-haiyue') => {
  await searchFlights(page, employee, '上海', '东京', isRoundTrip);
  await understood(page);
  await expect(rows(page).first()).toBeVisible();
};

test('a round trip shows the same price in all lists, and its outbound flight can be changed', async ({
  page,
  gateway,
}) => {
  await openList(page, true);
  await expect(front(page).locator('ion-title')).toContainText(/去程\s*上海\s*东京/);
  await expect(front(page).getByText('北京时间')).toBeVisible();
  const first = directFlights(page).first();
  const shown = async () => Number((await first.locator('.price').textContent())!.replace(/\D/g, ''));
  const untaxed = await shown();
  await front(page).getByText('含税价').click();
  await expect.poll(shown).toBeGreaterThan(untaxed);
  const price = await shown();
  await first.dblclick();
  await isAt(page, /list\/0\/bunk-list$/);
  expect(await yuan(page, '.mvr-price')).toBe(price);
  // The flight list has already shown the notices about the destination, so they don't open again.
  await expect(page.locator('app-flight-special-tip')).toHaveCount(0);

  await front(page).getByRole('button', { name: '预订' }).dblclick();
  await isAt(page, /list\/1$/);
  await expect(front(page).locator('ion-title')).toContainText(/返程\s*东京\s*上海/);
  await expect(rows(page).first()).toBeVisible();
  await front(page).getByRole('button', { name: /^去程/ }).click();
  await page.getByRole('button', { name: '更换去程' }).click();
  await isAt(page, /list\/0$/);
  await expect.poll(async () => (await searched(gateway)).length).toBe(2);

  await first.click();
  await front(page).getByRole('button', { name: '预订' }).click();
  await isAt(page, /list\/1$/);
  await first.click();
  await isAt(page, /list\/1\/bunk-list$/);
  await front(page).getByRole('button', { name: '预订' }).click();
  await isAt(page, /list\/1\/bunk-list\/fill$/);
});

test('the list is filtered and searched on another day, and the search form takes over that day', async ({
  page,
  gateway,
}) => {
  await openList(page, false);
  const count = async () => (await rows(page).count()) > 0;
  await front(page).getByRole('button', { name: '筛选' }).click();
  const board = page.getByRole('dialog', { name: '筛选' });
  await board.getByRole('button', { name: '航空公司' }).click();
  await board.getByRole('checkbox', { name: '日本航空' }).click();
  await board.getByRole('button', { name: '确定' }).click();
  await expect(rows(page).filter({ hasNotText: '日本航空' })).toHaveCount(0);
  expect(await count()).toBe(true);

  // The list keeps its filter when the user selects the next day. Afterwards the search form shows that day,
  // too.
  await front(page).locator('orvo-app-date-pick-bar .selected + .day').click();
  await expect.poll(async () => (await searched(gateway)).length).toBe(2);
  await expect(rows(page).first()).toContainText('日本航空');
  const day = await front(page).locator('orvo-app-date-pick-bar .selected .date').textContent();
  await front(page).getByRole('button', { name: '返回' }).click();
  await isAt(page, /flight$/);
  const [month, date] = day!.split('.').map(Number);
  await expect(
    front(page)
      .getByText(new RegExp(`0?${month}(月|-)0?${date}`))
      .first(),
  ).toBeVisible();
});

for (const start of ['list', 'cabin page']) {
  test(`the ${start} still works after the code of the next page couldn't be loaded`, async ({
    page,
    troubles,
  }) => {
    troubles.expect('ERR_FAILED');
    await openList(page, false);
    let next = rows(page).first();
    if (start === 'cabin page') {
      await next.click();
      next = front(page).getByRole('button', { name: '预订' });
      await expect(next).toBeVisible();
    }
    await page.route('**/chunk-*.js', part => part.abort());
    const cancel = page
      .getByRole('alertdialog', { name: '页面加载失败' })
      .getByRole('button', { name: '取消' });
    // The second tap requests the page again, so the message opens again.
    for (let tap = 0; tap < 2; tap++) {
      await next.click();
      await cancel.click();
    }
  });
}

test('a failed search shows an error and can be retried', async ({ page, gateway, troubles }) => {
  await gateway.next({ path: '/front/v1/intFlight/search/searchFlights', status: 500 });
  troubles.expect('500', '服务暂不可用');
  await searchFlights(page, 'emp-lin-member', '上海', '东京');
  // This button belongs to the error dialog. The notices about the destination must not cover it.
  await page.getByRole('button', { name: '知道了', exact: true }).click();
  await front(page).getByRole('button', { name: '重试' }).click();
  await understood(page);
  await expect(rows(page).first()).toBeVisible();
  // Personal members have no travel policy.
  await expect(front(page).getByRole('button', { name: '差旅政策' })).toHaveCount(0);
});
