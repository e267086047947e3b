import { brotliCompressSync } from 'node:zlib';
import { expect, front, isAt, moveTo, storeSession, test } from './app.ts';

test('a first start ends at sign-in, whatever page the address names', async ({ page }) => {
  await page.goto('/');
  await isAt(page, '#/auth/login');
  await expect(front(page)).toContainText('登录');

  await page.goto('/?company=1#/tabs/mine');
  await isAt(page, '#/auth/login');
  await expect(page).toHaveTitle('枫岭澄岚商旅');

  await page.goto('/?code=1#/nowhere');
  await isAt(page, '#/auth/login');
});

test('a first start fetches at most 200 kB of code before sign-in can be used', async ({ page }) => {
  const bodies: Promise<Buffer>[] = [];
  page.on('response', response => {
    if (/\.(js|css)$/.test(response.url())) bodies.push(response.body());
  });
  await page.goto('/');
  await expect(front(page).getByRole('button', { name: '登录', exact: true })).toBeVisible();
  const sizes = (await Promise.all([...bodies])).map(body => brotliCompressSync(body).length);
  expect(sizes.length).toBeGreaterThan(1);
  expect(sizes.reduce((sum, size) => sum + size, 0)).toBeLessThan(200_000);
});

test('a stored session opens the home tab of its line', async ({ page }) => {
  await storeSession(page, 'emp-lin-haiyue');
  await page.goto('/');
  await isAt(page, /^#\/tabs\/tmc$/);
  for (const name of ['首页', '行程', '审批', '我的']) {
    await expect(page.getByRole('tab', { name })).toBeVisible();
  }
  await page.getByRole('tab', { name: '我的' }).click();
  await isAt(page, '#/tabs/mine');
});

test('who is quick on the home page is not taken back to it', async ({ page, gateway }) => {
  await storeSession(page, 'emp-lin-haiyue');
  // The policy has the app look at the address again, while the flights still ask who may book them.
  await gateway.next({ path: 'getClusteredPolicy', delay: 1500 });
  await gateway.next({ path: 'getRankBizTypesForEmployee', delay: 3000 });
  await page.goto('/');
  await isAt(page, /^#\/tabs\/tmc$/);
  await expect(page.locator('#myTabBar')).toBeVisible();
  await moveTo(page, '/tabs/tmc/flight');
  await expect(page.locator('#myTabBar')).toBeHidden();
  await isAt(page, '#/tabs/tmc/flight');
});

test('an expired login ends at sign-in with one alert', async ({ page, gateway, troubles }) => {
  troubles.expect('登录失效');
  await storeSession(page, 'unknown');
  await page.goto('/');
  const alert = page.getByRole('alertdialog');
  await expect(alert).toHaveCount(1);
  await expect(alert).toContainText('登录失效,请重新登录');
  await alert.getByRole('button', { name: '确定' }).click();
  await isAt(page, '#/auth/login');
  await expect(alert).toHaveCount(0);
  expect((await gateway.calls('getEmployeeInfo')).length).toBe(1);

  // The failure is logged, and nothing else went wrong.
  await page.reload();
  await isAt(page, '#/auth/login');
});

test('an address below the tabs opens its page, whether or not the device knows the employee', async ({
  page,
}) => {
  await storeSession(page, 'emp-lin-haiyue');
  for (const start of [1, 2]) {
    await page.goto('/blank');
    await page.goto(`/?code=${start}#/tabs/mine/setting`);
    await expect(front(page).getByText('退出登录')).toBeVisible();
  }
});

test('the sign-in through DingTalk keeps its address', async ({ page }) => {
  await page.goto('/#/auth/dingtalk?code=1');
  await isAt(page, '#/auth/dingtalk?code=1');
  await expect(front(page)).toBeVisible();
});

test('a page whose code does not arrive offers to load again', async ({ page, troubles }) => {
  troubles.expect('ERR_FAILED');
  await storeSession(page, 'emp-lin-haiyue');
  await page.goto('/');
  await isAt(page, /^#\/tabs\/tmc$/);
  // Alerts arrive right after the first page.
  await page.waitForFunction(() => customElements.get('ion-alert'));
  const lost = /chunk-.*\.js$/;
  await page.route(lost, route => route.abort());
  await front(page).getByRole('button', { name: '火车' }).click();
  const alert = page.getByRole('alertdialog');
  await expect(alert).toContainText('页面加载失败');
  await isAt(page, /^#\/tabs\/tmc$/);

  const reload = alert.getByRole('button', { name: '重新加载' });
  const tellNetwork = (isThere: boolean) =>
    page.evaluate(value => {
      Object.defineProperty(navigator, 'onLine', { value, configurable: true });
    }, isThere);
  await tellNetwork(false);
  await reload.click();
  await expect(page.getByText('请检查网络', { exact: true })).toBeVisible();
  await tellNetwork(true);
  await page.unroute(lost);
  await reload.click();
  await expect(page.getByRole('tab', { name: '首页' })).toBeVisible();
  await expect(alert).toHaveCount(0);
});

test('a window whose code does not arrive offers to load again, and opens afterwards', async ({
  page,
  troubles,
}) => {
  troubles.expect('ERR_FAILED', 'dynamically imported module');
  await storeSession(page, 'emp-lin-haiyue');
  await page.goto('/');
  const change = front(page).getByRole('button', { name: '切换身份' });
  await expect(change).toBeVisible();
  // Alerts arrive right after the first page.
  await page.waitForFunction(() => customElements.get('ion-alert'));
  const lost = /chunk-.*\.js$/;
  await page.route(lost, route => route.abort());
  await change.click();
  const alert = page.getByRole('alertdialog');
  await expect(alert).toContainText('页面加载失败');

  await page.unroute(lost);
  await alert.getByRole('button', { name: '重新加载' }).click();
  await expect(alert).toHaveCount(0);
  await change.click();
  await expect(page.locator('app-role-picker')).toBeVisible();
});
