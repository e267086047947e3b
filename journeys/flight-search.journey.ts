import { expect, front, isAt, moveTo, openHome, test } from './app.ts';
import { understood } from './flights.ts';

test('the search form refuses the same city twice, and keeps its cities and the round trip', async ({
  page,
  gateway,
}) => {
  await openHome(page, 'emp-lin-haiyue');
  await front(page).getByRole('button', { name: '机票' }).click();
  const form = front(page);
  const [departure, arrival] = [
    form.getByRole('button', { name: /^出发/ }),
    form.getByRole('button', { name: /^到达/ }),
  ];
  await expect(departure).toContainText(/深圳|北京/);

  await departure.click();
  await front(page).getByRole('button', { name: '上海', exact: true }).first().click();
  await expect(departure).toContainText('上海');
  await arrival.click();
  await front(page).getByRole('searchbox').fill('北京');
  await front(page)
    .getByRole('button', { name: /城市 北京/ })
    .click();
  await expect(arrival).toContainText('北京');

  // Departure and destination can't be the same city.
  await arrival.click();
  await front(page).getByRole('button', { name: '上海', exact: true }).first().click();
  await expect(page.getByText('不能选择同一个城市或机场')).toBeVisible();
  await expect(arrival).toContainText('北京');

  await form.getByRole('tab', { name: '往返' }).click();
  const search = form.getByRole('button', { name: '查 询' });
  await search.dblclick();
  await isAt(page, /flight\/inner-flight$/);
  expect((await gateway.calls('getRankBizTypesForEmployee')).length).toBeGreaterThan(0);

  // The notices about the destination load slowly. They open on the page that the user sees by then, which is
  // the flight list.
  await understood(page);
  await moveTo(page, '/tabs/tmc');
  await front(page).getByRole('button', { name: '机票' }).click();
  await expect(front(page).getByRole('button', { name: /^出发/ })).toContainText('上海');
  await expect(front(page).getByRole('tab', { name: '往返' })).toHaveAttribute('aria-selected', 'true');
});

test('government users can only search domestic flights', async ({ page }) => {
  await openHome(page, 'emp-lin-linjiang');
  await front(page).getByRole('button', { name: '机票' }).click();
  await expect(front(page).getByRole('button', { name: /^出发/ })).toContainText(/北京|深圳/);
  await front(page).getByRole('button', { name: /^到达/ }).click();
  await expect(front(page).getByText('热门城市')).toBeVisible();
  await expect(front(page).getByRole('tab', { name: /国际/ })).toHaveCount(0);
  await front(page).getByRole('button', { name: '成都', exact: true }).first().click();
  await front(page).getByRole('button', { name: '查询' }).click();
  await isAt(page, /gp-sk\/flight\/list$/);
});

test("a tap on a ticket in the list of changes opens its order, a tap on its buttons doesn't", async ({
  page,
}) => {
  await openHome(page, 'emp-lin-civil');
  await front(page).getByRole('button', { name: '机票' }).click();
  await front(page).getByRole('button', { name: '我要改签' }).click();
  await front(page).getByRole('button', { name: '查看退改规则' }).click();
  await expect(page.getByText('行李额度')).toBeVisible();
  await page.getByRole('button', { name: '关闭' }).click();
  await isAt(page, /flight\/orders\?mode=change$/);
  await front(page).getByText('林知远、').click();
  await isAt(page, /flight\/orders\/flight-detail\/\d+$/);
});

test("the browser's back button goes to the previous page, not to a closed city picker", async ({ page }) => {
  await openHome(page, 'emp-lin-haiyue');
  await front(page).getByRole('button', { name: '机票' }).click();
  await front(page).getByRole('button', { name: /^出发/ }).click();
  await front(page).getByRole('button', { name: '上海', exact: true }).first().click();
  await expect(front(page).getByRole('button', { name: /^出发/ })).toContainText('上海');
  await page.goBack();
  await isAt(page, /\/tabs\/tmc$/);
  await page.goForward();
  await expect(front(page).getByRole('button', { name: '查 询' })).toBeVisible();
});
