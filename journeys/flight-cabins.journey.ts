import type { Page } from '@playwright/test';
import { expect, front, isAt, openHome, test } from './app';

/** Reads the notices of the destination, one after the other. */
async function understood(page: Page): Promise<void> {
  const notice = page.getByRole('button', { name: '我知道了' });
  await expect(notice).toBeVisible();
  await expect(async () => {
    if (await notice.isVisible()) await notice.click({ timeout: 1000 });
    await expect(notice).toHaveCount(0, { timeout: 500 });
  }).toPass();
}

/** From the home to the cabins of the first flight that has some left. */
async function openCabins(page: Page, employee: string): Promise<void> {
  await openHome(page, employee);
  await front(page).getByRole('button', { name: '机票' }).click();
  await expect(front(page).getByRole('button', { name: /^出发/ })).toContainText(/深圳|北京/);
  await front(page)
    .getByRole('button', { name: /^查 ?询$/ })
    .click();
  await understood(page);
  await front(page).locator('app-flight-list-item').first().click();
  await isAt(page, /bunks$/);
}

const bookable = (page: Page) => front(page).locator('.book:not(.sold-out)').first();

test('a cabin is priced once, and a new price leads back to a fresh list', async ({
  page,
  gateway,
  troubles,
}) => {
  troubles.expect('价格已变动');
  await openCabins(page, 'emp-lin-haiyue');
  const asked = async (call: string) => (await gateway.calls(call)).length;
  const searches = await asked('searchFlights');

  await gateway.next({ path: 'searchBunkDetail', envelope: { code: 1, message: '价格已变动<b>1</b>' } });
  await bookable(page).click();
  await expect(page.getByText('价格已变动<b>1</b>')).toBeVisible();
  await page.getByRole('button', { name: '确定' }).click();
  await isAt(page, /inner-flight$/);
  await expect.poll(() => asked('searchFlights')).toBe(searches + 1);

  await front(page).locator('app-flight-list-item').first().click();
  await isAt(page, /bunks$/);
  const prices = await asked('searchBunkDetail');
  await gateway.next({ path: 'searchBunkDetail', delay: 1500 });
  await bookable(page).dblclick();
  await isAt(page, /fill-order$/);
  expect(await asked('searchBunkDetail')).toBe(prices + 1);
});

test('a government trip on business goes to its own fill order', async ({ page }) => {
  await openCabins(page, 'emp-lin-linjiang');
  await bookable(page).click();
  await isAt(page, /fill-order-gp$/);
});
