import type { Locator, Page } from '@playwright/test';
import { expect, front, isAt, moveTo, openHome, pickDays } from './app.ts';

export const hotels = (page: Page): Locator => front(page).locator('app-hotel-list-item');

/** Opens the hotel list of a city through the search form. */
export async function openHotels(
  page: Page,
  employee: string,
  city = '成都',
  userKind = 'tmc',
): Promise<void> {
  await openHome(page, employee);
  await moveTo(page, `/tabs/${userKind}/hotel`);
  await front(page).locator('button.city').click();
  await front(page).getByRole('searchbox').fill(city);
  // Selects the city in the search result. Recent cities are listed above it and may contain the same one.
  await front(page).getByRole('button', { name: city, exact: true }).last().click();
  await expect(front(page).locator('button.city')).toContainText(city);
  await front(page).getByRole('button', { name: '查 询' }).click();
  await isAt(page, /hotel\/list$/);
  await expect(hotels(page).first()).toBeVisible();
}

/** Opens the rooms of a hotel. `place` is its position in the hotel list. */
export async function openRooms(page: Page, employee: string, place: number): Promise<void> {
  await openHotels(page, employee);
  await hotels(page).nth(place).getByRole('button').first().click();
  await isAt(page, /room-list$/);
}

/** On the page with the rooms of a hotel: selects this number of nights. */
export async function stayFor(page: Page, nights: number): Promise<void> {
  const stay = (count: number) =>
    front(page).getByRole('button', { name: new RegExp(`[今明]天.* ${count} 晚`) });
  await front(page)
    .getByRole('button', { name: /今天.*1 晚/ })
    .click();
  await pickDays(page, 1, 1 + nights);
  await expect(stay(nights)).toBeVisible();
}

/** In the booking form: selects a guest for each room. */
export async function pickGuests(page: Page, names: readonly string[]): Promise<void> {
  if (names.length > 1) {
    await front(page)
      .getByRole('button', { name: `${names.length}间` })
      .click();
  }
  await front(page)
    .getByText(/每间需选择1位入住人|请选择入住人/)
    .first()
    .click();
  for (const name of names) {
    const row = front(page).locator('ion-item', { hasText: name });
    // The user may already have a room.
    if (!(await row.getByRole('checkbox').isChecked())) await row.click();
  }
  await front(page).getByRole('button', { name: '确定' }).click();
  await isAt(page, /fill-order$/);
}

/**
 * Opens the booking form for the first rate plan with this name. `place` is the position of the hotel in the
 * list.
 */
export async function openBooking(page: Page, employee: string, place: number, plan: string): Promise<void> {
  await openRooms(page, employee, place);
  await bookRoom(page, plan);
}

/** On the page with the rooms of a hotel: books the first rate plan with this name. */
export async function bookRoom(page: Page, plan: string): Promise<void> {
  const room = front(page).locator('app-hotel-room-info').first();
  await expect(front(page).locator('app-hotel-room-filter-bar')).toBeVisible();
  // The first tab, "推荐产品", shows only the cheapest rate plans. So this opens the second tab.
  const supplier = front(page).locator('app-hotel-room-filter-bar .mvr-tab').nth(1);
  if (await supplier.isVisible()) {
    await supplier.click();
    await expect(supplier).toHaveAttribute('aria-pressed', 'true');
  }
  const offers = front(page).getByRole('button', { name: /^(全部价格|预订)/ });
  await expect(offers.first()).toBeVisible();
  // `room` is the first room with several rate plans. The button "全部价格" lists them, and the test books the
  // one with the right name. If every room has only one rate plan, the test books the first room.
  if (await room.isVisible()) {
    await room.getByRole('button', { name: '全部价格' }).click();
    await room.locator('.plan').filter({ hasText: plan }).getByRole('button').last().click();
  } else await offers.first().click();
  await isAt(page, /fill-order$/);
}
