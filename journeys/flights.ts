import type { Page } from '@playwright/test';
import { expect, front, isAt, openHome } from './app.ts';

/** Reads the notices of the destination, one after the other. */
export async function understood(page: Page): Promise<void> {
  const notice = page.getByRole('button', { name: '我知道了' });
  await expect(notice).toBeVisible();
  await expect(async () => {
    if (await notice.isVisible()) await notice.click({ timeout: 1000 });
    await expect(notice).toHaveCount(0, { timeout: 500 });
  }).toPass();
}

/** From the home to the cabins of a flight, by its place in the list. */
export async function openCabins(page: Page, employee: string, place = 0): Promise<void> {
  await openHome(page, employee);
  await front(page).getByRole('button', { name: '机票' }).click();
  await expect(front(page).getByRole('button', { name: /^出发/ })).toContainText(/深圳|北京/);
  await front(page)
    .getByRole('button', { name: /^查 ?询$/ })
    .click();
  await understood(page);
  await front(page).locator('app-flight-list-item').nth(place).click();
  await isAt(page, /bunks$/);
}

/** The cabins of a flight that still have seats. */
export const bookable = (page: Page) => front(page).locator('.book:not(.sold-out)');
