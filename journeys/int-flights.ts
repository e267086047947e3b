import type { Locator, Page } from '@playwright/test';
import type { IntFlightSearchResult } from '../src/app/int-flight/search-records.ts';
import { type Gateway, expect, front, moveTo, openHome, store } from './app.ts';

const user = 'emp-lin-haiyue';
const tap = (page: Page, name: string | RegExp) => front(page).getByRole('button', { name }).click();

const search = '/front/v1/intFlight/search/searchFlights';
const inDays = (ahead: number) => new Date(Date.now() + ahead * 86_400_000).toISOString().slice(0, 10);

/**
 * The direct flights of the list that can be booked. Numbers that end with 6 to 9 simulate failures, such as a
 * higher price.
 */
export const directFlights = (page: Page): Locator =>
  front(page)
    .locator('app-int-flight-item .row', { hasText: '直飞' })
    .filter({ hasText: /\d[1-5] \|/ });

/**
 * Opens the booking form with the data that the cabin page would pass to it. `digits` are the allowed last
 * digits of the flight number: 6 to 9 simulate failures. `adults` is the number of passengers in the search.
 */
export async function openFillOrder(
  page: Page,
  gateway: Gateway,
  digits = '12345',
  { adults = 1, remainSeats = 9 } = {},
): Promise<void> {
  await openHome(page, user);
  const departureDate = inDays(20);
  const trip = {
    departureDate,
    departure: 'SHA',
    departureType: 'City',
    arrival: 'TYO',
    arrivalType: 'City',
  };
  const counts = { adults, children: 0, infants: 0 };
  const found = await gateway.ask<IntFlightSearchResult>(user, search, {
    ...counts,
    bunkTypes: ['Y'],
    routes: [trip],
  });
  const offer = found.flights!.find(({ route: { segments } }) => {
    const { flightNo, remainSeats: seats } = segments[0];
    return segments.length === 1 && seats > 2 && digits.includes(flightNo.slice(-1));
  })!;
  await store(page, `${user}flight-fill-order`, {
    travelType: 'OnBusiness',
    tripIndex: 0,
    params: {
      ...counts,
      departureDates: [departureDate],
      departure: { cityName: '上海' },
      arrival: { cityName: '东京' },
    },
    selectedFlights: [offer],
    queryInfo: [{ route: { flightsId: found.id, flightId: offer.id, routeId: offer.route.id } }],
    remainSeats: Math.min(remainSeats, offer.route.segments[0].remainSeats),
  });
  await moveTo(page, '/tabs/tmc/flight/list/0/bunk-list/fill');
  await expect(page.getByText('请选择乘机人')).toBeVisible();
}

/** In the booking form: selects a passenger with a valid passport, and accepts the terms. */
export async function fill(page: Page): Promise<void> {
  await tap(page, /林知远/);
  await expect(front(page).locator('app-passenger-card')).toContainText('护照');
  await front(page).getByRole('checkbox', { name: '阅读并接受' }).click();
}
