import { expect, front, isAt, openHome, storeSession, test } from './app.ts';

test('a page opened again from the history leads back to the page it came from', async ({ page }) => {
  await openHome(page, 'emp-lin-haiyue');
  await page.getByRole('tab', { name: '我的' }).click();
  await front(page).getByText('常用信息').click();
  await isAt(page, /mine\/general$/);
  await page.goBack();
  await isAt(page, /tabs\/mine$/);
  await page.goForward();
  await isAt(page, /mine\/general$/);
  await front(page).getByRole('button', { name: '返回' }).click();
  await isAt(page, /tabs\/mine$/);
  await page.goBack();
  await isAt(page, /tabs\/tmc$/);
  await expect(front(page).getByRole('button', { name: '机票', exact: true })).toBeVisible();
});

test('the home is the first page that the browser keeps', async ({ page }) => {
  await storeSession(page, 'emp-lin-haiyue');
  const before = await page.evaluate(() => history.length);
  await page.goto('/');
  await isAt(page, /tabs\/tmc$/);
  expect(await page.evaluate(() => history.length)).toBe(before + 1);
});
