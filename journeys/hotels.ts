import type { Locator, Page } from '@playwright/test';
import { expect, front, isAt, moveTo, openHome } from './app.ts';

export const hotels = (page: Page): Locator => front(page).locator('app-hotel-list-item');

/** The list of the hotels in a city, as the search form opens it. */
export async function openHotels(page: Page, employee: string, city = '成都', line = 'tmc'): Promise<void> {
  await openHome(page, employee);
  await moveTo(page, `/tabs/${line}/hotel`);
  await front(page).locator('button.city').click();
  await front(page).getByRole('searchbox').fill(city);
  await front(page).getByRole('button', { name: city, exact: true }).click();
  await expect(front(page).locator('button.city')).toContainText(city);
  await front(page).getByRole('button', { name: '查 询' }).click();
  await isAt(page, /hotel\/list$/);
  await expect(hotels(page).first()).toBeVisible();
}
