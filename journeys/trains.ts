import type { Page } from '@playwright/test';
import type { TrainBookingResult } from '../src/app/train/booking-records.ts';
import type { TrainSearchResult } from '../src/app/train/search-records.ts';
import { Gateway, comeFromDingTalk, expect, front, isAt, moveTo, openHome, pickDays, store } from './app.ts';

const station = (code: string, name: string) => ({ code, name, stationCode: code });

/** Allows train bookings at any time of day, because the tests also run at night. */
export async function openAllDay(gateway: Gateway): Promise<void> {
  // Bookings must be possible at 00:00, too. The app requires a time after `startTime` and compares texts:
  // "00:00" comes after "00", but not after "00:00".
  const bookingRule = { deadline: 30, startTime: '00', endTime: '24:00' };
  const envelope = { code: 0, data: { bookingRule } };
  await gateway.next({ path: 'trainConfig/getRule', envelope, mayStayUnused: true });
}

export async function chooseStation(page: Page, end: RegExp, city: string): Promise<void> {
  await front(page).getByRole('button', { name: end }).click();
  await front(page).getByRole('button', { name: city, exact: true }).first().click();
  await expect(front(page).getByRole('button', { name: end })).toContainText(city);
}

/** In the search form: searches trains for the day after tomorrow. */
export async function findTrains(page: Page, from: string, to: string): Promise<void> {
  await chooseStation(page, /^出发/, from);
  await chooseStation(page, /^到达/, to);
  await front(page).getByRole('button', { name: '请选择出发日期' }).click();
  await pickDays(page, 2);
  await front(page).getByRole('button', { name: '查询' }).click();
}

/** Stores a train search for a user who wants to change three tickets to another train. */
export const storeTrip = (page: Page): Promise<void> =>
  store(page, 'operation-train-cache', {
    isChangeOrder: true,
    isOnBusiness: true,
    trainDate: new Date(Date.now() + 5 * 86_400_000).toISOString().slice(0, 10),
    fromStation: station('VNP', '北京南'),
    toStation: station('AOH', '上海虹桥'),
    canChangeDate: true,
    order: { id: '260100733', passengers: [1, 2, 3].map(id => ({ id, isSelected: true })) },
  });

interface Wanted {
  /** Last digit of the train number. It selects the simulated failure of the booking. */
  digit?: number;
  seatName?: string;
  placeBySelf?: boolean;
  isOnBusiness?: boolean;
  /** Whether the user has signed in through DingTalk. */
  isInDingTalk?: boolean;
}

const dayAfterTomorrow = () => new Date(Date.now() + 56 * 3_600_000).toISOString().slice(0, 10);
const [beijing, shanghai] = [station('BJP', '北京'), station('AOH', '上海虹桥')];

/**
 * Opens the booking form for a train of the day after tomorrow, with the data that the search pages would
 * store.
 */
export async function openTrainOrder(
  page: Page,
  gateway: Gateway,
  employeeId: string,
  {
    digit = 1,
    seatName = '二等座',
    placeBySelf = false,
    isOnBusiness = true,
    isInDingTalk = false,
  }: Wanted = {},
  button = '去付款',
): Promise<void> {
  const trainDate = dayAfterTomorrow();
  const { queryId, trainInfoList } = await gateway.ask<TrainSearchResult>(
    employeeId,
    '/front/v1/train/search',
    { trainDate, fromStation: beijing.stationCode, toStation: shanghai.stationCode },
  );
  const trainInfo = trainInfoList.find(
    ({ trainNo, saleFlag }) => trainNo.endsWith(String(digit)) && saleFlag === '0',
  )!;
  if (isInDingTalk) {
    await page.goto(`/?token=employee-${employeeId}`);
    await isAt(page, '#/tabs/tmc');
    await comeFromDingTalk(page, employeeId);
  } else await openHome(page, employeeId);
  await store(page, 'search-train-cache', {
    isOnBusiness,
    travelType: isOnBusiness ? 'OnBusiness' : 'OnPrivate',
    trainDate,
    fromStation: beijing,
    toStation: shanghai,
    queryId,
    trainInfo,
    ticketInfo: trainInfo.tickets.find(ticket => ticket.seatName === seatName),
    placeBySelf,
  });
  await moveTo(page, '/tabs/tmc/train/fill-order');
  await isAt(page, /fill-order$/);
  await front(page).getByRole('button', { name: button }).waitFor();
}

/** Opens the list of trains for the day after tomorrow, or for the search in `wanted`. */
export async function openTrains(page: Page, employeeId: string, wanted: object = {}): Promise<void> {
  await openAllDay(new Gateway(page));
  await openHome(page, employeeId);
  await store(page, 'search-train-cache', {
    isOnBusiness: true,
    travelType: 'OnBusiness',
    trainDate: dayAfterTomorrow(),
    fromStation: beijing,
    toStation: shanghai,
    canChangeDate: true,
    ...wanted,
  });
  await moveTo(page, '/tabs/tmc/train/train-list');
}

/** Opens the seat classes of a train of the day after tomorrow. */
export async function openTrain(page: Page, employeeId: string): Promise<void> {
  await openTrains(page, employeeId);
  await front(page)
    .locator('app-train-list-item')
    .filter({ hasText: /[GD]\d*1\b/ })
    .first()
    .click();
}

/**
 * Opens the 12306 login for a user whose last login has expired, and whose mobile number must be verified.
 */
export async function openRailLogin(page: Page): Promise<void> {
  await openTrain(page, 'emp-zhou-haiyue');
  await front(page).getByRole('button', { name: '预订二等座' }).click();
  await front(page).locator('.channel', { hasText: '12306预订' }).getByRole('button').click();
  await page.locator('app-train-account-login').getByText('已有12306账号').waitFor();
}

export async function addColleague(page: Page, name: string): Promise<void> {
  await front(page).getByRole('button', { name: '选择乘客' }).click();
  await front(page).locator('ion-item', { hasText: name }).click();
  await isAt(page, /fill-order$/);
  await expect(front(page).locator('app-passenger-card', { hasText: name })).toBeVisible();
}

const people = [
  { passengerName: '林知远', docNo: '320106198904122719' },
  { passengerName: '周予安', docNo: '330105199307263628' },
];

/** Places an order with second-class seats for this number of passengers. Returns its id. */
export async function book(
  gateway: Gateway,
  employee: string,
  travelType: string,
  count: number,
): Promise<string> {
  const ask = <Answer>(call: string, data: object = {}) =>
    gateway.ask<Answer>(employee, `/front/v1/train/${call}`, data);
  const trainDate = new Date(Date.now() + 12 * 86_400_000).toISOString().slice(0, 10);
  const [fromStation, toStation] = ['BJP', 'AOH'];
  const { queryId, trainInfoList } = await ask<TrainSearchResult>('search', {
    trainDate,
    fromStation,
    toStation,
  });
  const { trainNo } = trainInfoList.find(train => train.trainNo.endsWith('1') && train.saleFlag === '0')!;
  const passengers = people.slice(0, count).map(person => ({
    ...person,
    docType: 'IdCard',
    mobile: '13800138000',
    birthday: '1989-04-12',
    passengerInsurances: [],
  }));
  const tempId = await ask<string>('placeOrder', {
    route: { fromStation, toStation, queryId, routeClass: 'GO', seatType: 'secondSeat', trainNo },
    passengers,
    contact: { name: '林知远', mobile: '13800138000' },
    travelType,
    chooseSeats: [],
  });
  await gateway.due('');
  return (await ask<TrainBookingResult>(`queryBookingResult?tempOrderId=${tempId}`)).trainOrderId!;
}
