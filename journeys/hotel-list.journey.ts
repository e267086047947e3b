import type { Page } from '@playwright/test';
import type { HotelSearchParams } from '../src/app/hotel/records.ts';
import { type Gateway, expect, front, isAt, test, waysBack } from './app.ts';
import { hotels, openHotels, stayFor } from './hotels.ts';

const employee = 'emp-lin-haiyue';
const button = (page: Page, name: string) => front(page).getByRole('button', { name, exact: true });
const tab = (page: Page, name: string) =>
  front(page).locator('app-hotel-filter-tabs').getByRole('button', { name });
const field = (page: Page) => front(page).getByRole('searchbox');

/** The latest search request of the hotel list. */
async function lastSearch(gateway: Gateway): Promise<HotelSearchParams> {
  return (await gateway.calls('searchHotels')).at(-1)!.body;
}

test('place, price, stars, brand and agreed prices filter the list together', async ({ page, gateway }) => {
  await openHotels(page, employee);
  await tab(page, '区域位置').click();
  await button(page, '地铁').click();
  await expect(front(page).locator('app-slide-cover .backdrop')).toHaveCount(0);
  await button(page, '2号线').click();
  await button(page, '春熙路').click();
  await button(page, '确定').click();
  await expect(tab(page, '春熙路')).toBeVisible();
  await expect(hotels(page).first()).toContainText('距春熙路');

  await tab(page, '价格/星级').click();
  await button(page, '￥300-450').click();
  await front(page).getByRole('button', { name: '三星/钻' }).last().click();
  await button(page, '确定').click();
  await tab(page, '智能排序').click();
  await page.getByRole('radio', { name: '低价优先' }).click();
  await button(page, '确定').click();
  await button(page, '协议酒店').click();
  await tab(page, '酒店品牌').click();
  // The second tap of a double tap must not deselect the brand again.
  await button(page, '澜庭').dblclick();
  await button(page, '确定').click();
  await expect(tab(page, '澜庭')).toBeVisible();
  await expect
    .poll(() => lastSearch(gateway))
    .toMatchObject({
      orderBy: 'PriceAsc',
      searchProtocolType: 'ProtocolPriceOnly',
      condition: {
        position: '春熙路',
        tipWordType: 'MetroStation',
        brands: ['澜庭'],
        hotelLevels: ['Three'],
        priceRanges: [{ priceFrom: 300, priceTo: 450 }],
      },
    });

  // Another place counts only after a tap on "确定". Without it, closing the filter sends no search. The button
  // "清空" of the brands sends one at once.
  const searches = (await gateway.calls('searchHotels')).length;
  await tab(page, '春熙路').click();
  await expect(button(page, '春熙路').last()).toHaveAttribute('aria-pressed', 'true');
  await button(page, '金融城').or(button(page, '人民公园')).click();
  await tab(page, '春熙路').click();
  await tab(page, '澜庭').click();
  await button(page, '清空').click();
  await expect(tab(page, '酒店品牌')).toBeVisible();
  await expect.poll(async () => (await gateway.calls('searchHotels')).length).toBe(searches + 1);
  expect((await lastSearch(gateway)).condition).toMatchObject({ position: '春熙路' });
});

test('the search page opens a hotel by its name, and the list for a metro station or a keyword', async ({
  page,
  gateway,
}) => {
  await openHotels(page, employee);
  await field(page).click();
  await isAt(page, /search-condition/);
  await field(page).fill('天府国际会议中心');
  await front(page).getByRole('button', { name: '天府国际会议中心澜庭酒店' }).dblclick();
  await isAt(page, /search-condition\/room-list$/);
  await page.goBack();
  await isAt(page, /search-condition/);
  await expect(front(page).getByRole('heading', { name: '行政区' })).toHaveCount(1);

  await button(page, '2号线').click();
  await isAt(page, /side-selector/);
  await expect(button(page, '2号线')).toHaveAttribute('aria-pressed', 'true');
  await button(page, '人民公园').dblclick();
  await isAt(page, /hotel\/list$/);
  await expect(tab(page, '人民公园')).toBeVisible();

  await field(page).click();
  await expect(front(page).getByRole('heading', { name: '搜索历史' })).toBeVisible();
  await field(page).fill('春熙路');
  await field(page).press('Enter');
  await isAt(page, /hotel\/list$/);
  await expect(field(page)).toHaveValue('春熙路');
  await expect.poll(async () => (await lastSearch(gateway)).keyWord).toBe('春熙路');
  await front(page).getByRole('button', { name: '清空' }).click();
  await expect.poll(async () => (await lastSearch(gateway)).keyWord).toBeUndefined();
});

test("after a page whose code can't be loaded, the buttons of the search page still work", async ({
  page,
  troubles,
}) => {
  troubles.expect('ERR_FAILED');
  await openHotels(page, employee);
  await field(page).click();
  const line = button(page, '2号线');
  await expect(line).toBeVisible();
  await page.route('**/chunk-*.js', part => part.abort());
  await line.click();
  const cancel = page.getByRole('alertdialog').getByRole('button', { name: '取消' });
  await expect(cancel).toBeVisible();
  await page.unroute('**/chunk-*.js');
  await cancel.click();
  await button(page, '澜庭').click();
  await isAt(page, /hotel\/list$/);
  await expect(tab(page, '澜庭')).toBeVisible();
});

test('a failed list shows the error message of the gateway and can be retried', async ({
  page,
  gateway,
  troubles,
}) => {
  await openHotels(page, employee);
  troubles.expect('入住日期已过');
  await gateway.next({ path: 'searchHotels', envelope: { code: 1301, message: '入住日期已过，请重新选择' } });
  await button(page, '协议酒店').click();
  await expect(front(page).getByText('入住日期已过')).toBeVisible();
  await expect(hotels(page)).toHaveCount(0);
  await button(page, '重试').click();
  await expect(hotels(page).first().getByAltText('协议价')).toBeVisible();
});

test('after new dates without hotels, going back from a hotel on the map shows the list, and its filters still work', async ({
  page,
  gateway,
}) => {
  await openHotels(page, employee);
  await button(page, '地图').click();
  await front(page).locator('app-map-hotel-info').getByRole('button').click();
  await isAt(page, /room-list$/);
  // There are no hotels for the new dates. Two requests get this response, because the hotel list and the map
  // both search again.
  const envelope = { code: 0, data: { hotels: null, hasNext: false } };
  await gateway.next({ path: 'searchHotels', envelope, times: 2 });
  await stayFor(page, 2);
  await waysBack.browser(page);
  await isAt(page, /hotel\/list$/);
  await expect(front(page).getByText('暂无符合要求的酒店')).toBeVisible();
  await button(page, '协议酒店').click();
  await expect(hotels(page).first()).toBeVisible();
});

test('the list stays where it was after a look at a hotel, and starts at its top after new dates', async ({
  page,
}) => {
  await openHotels(page, employee);
  const scroll = front(page).locator('ion-content [part=scroll]');
  const height = () => scroll.evaluate(({ scrollHeight }) => scrollHeight);
  const top = () => scroll.evaluate(({ scrollTop }) => scrollTop);
  const twentyHotels = await height();
  await scroll.evaluate(element => element.scrollTo(0, element.scrollHeight));
  await expect.poll(height).toBeGreaterThan(twentyHotels);
  await scroll.evaluate((element, place) => element.scrollTo(0, place), twentyHotels);
  const isHotelDrawn = () =>
    page.evaluate(() => !!document.elementFromPoint(180, 500)?.closest('app-hotel-list-item'));
  for (const [chooseDates, place] of [
    [async () => {}, twentyHotels],
    [() => stayFor(page, 2), 0],
  ] as const) {
    await expect.poll(isHotelDrawn).toBe(true);
    await page.mouse.click(180, 500);
    await isAt(page, /room-list$/);
    await expect(front(page).getByRole('button', { name: /今天.*1 晚/ })).toBeVisible();
    await chooseDates();
    await waysBack.browser(page);
    await isAt(page, /hotel\/list$/);
    await expect(hotels(page).first()).toBeVisible();
    expect(await top()).toBe(place);
  }
});

test('each part of the search page can fail and be retried', async ({ page, gateway, troubles }) => {
  await openHotels(page, employee);
  troubles.expect('稍后再试');
  for (const path of ['searchHistoryTipWords', 'getAllBrand', 'getCityBaseInfo']) {
    await gateway.next({ path, envelope: { code: 1301, message: '稍后再试' } });
  }
  await field(page).click();
  await expect(front(page).getByText('稍后再试')).toBeVisible();
  await gateway.next({ path: 'searchHistoryTipWords', envelope: { code: 1301, message: '稍后再试' } });
  await button(page, '重试').click();
  await expect(front(page).getByRole('heading', { name: '行政区' })).toBeVisible();
  await gateway.next({ path: 'searchTipWords', envelope: { code: 1301, message: '稍后再试' } });
  await field(page).fill('软件园');
  await button(page, '重试').click();
  await expect(front(page).getByRole('button', { name: '高新区软件园' })).toBeVisible();
});
