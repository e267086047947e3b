import type { Page } from '@playwright/test';
import { expect, front, openHome, storeSession, stored, test, waitForMessage } from './app.ts';

const openMine = async (page: Page, employee: string, mobile?: string) => {
  await storeSession(page, employee, mobile);
  await page.goto('/');
  await page.locator('ion-tab-button', { hasText: '我的' }).click();
  await expect(front(page).getByText('我的订单')).toBeVisible();
};
const row = (page: Page, name: string | RegExp) => front(page).getByRole('button', { name });

for (const [user, employee, who, isGovernment, hasPolicy] of [
  ['an employee of a company', 'emp-lin-haiyue', '海岳精密制造（苏州）有限公司', false, true],
  ['an employee of a government unit', 'emp-lin-linjiang', '临江市财政局', true, true],
  ['a private member', 'emp-lin-member', '13800138000', false, false],
  ['a civil servant', 'emp-lin-civil', '13800138000', true, false],
] as const) {
  test(`the tab "我的" of ${user} shows identity, points and the right orders`, async ({ page }) => {
    await openMine(page, employee);
    await expect(front(page).getByText(who)).toBeVisible();
    await expect(front(page).getByAltText('公务')).toHaveCount(isGovernment ? 1 : 0);
    await expect(row(page, /差旅政策/)).toHaveCount(hasPolicy ? 1 : 0);
    await expect(row(page, /可用积分：\d+/)).toBeVisible();
    await row(page, '待支付').click();
    await expect(page).toHaveURL(isGovernment ? /mine\/gp-sk-orders#UnPaid$/ : /mine\/tmc-orders#UnPaid$/);
  });
}

test('the identity can be changed in the tab "我的"', async ({ page }) => {
  await openMine(page, 'emp-lin-haiyue');
  await row(page, '切换身份').click();
  await page.locator('app-role-picker').getByText('临江市财政局').click();
  await expect(page).toHaveURL(/tabs\/gp-sk$/);
  await page.locator('ion-tab-button', { hasText: '我的' }).click();
  await expect(row(page, /可用积分：540/)).toBeVisible();
  await expect(front(page).getByText('临江市财政局')).toBeVisible();
});

test('the travel policy page shows its rules', async ({ page }) => {
  await openMine(page, 'emp-lin-haiyue');
  await row(page, /差旅政策/).click();
  const content = front(page).locator('ion-content');
  await expect(content).toContainText('1.预订时可以选填出差审批单');
  await expect(content).toContainText('2.审批单通过后才能下单');
  await expect(content.getByRole('row', { name: '一线城市 600 元' })).toBeVisible();
  await expect(content).toContainText('知会人：许念');
});

test('the travel policy page shows an error without a network and reloads on retry', async ({
  page,
  context,
  troubles,
}) => {
  troubles.expect('ERR_INTERNET_DISCONNECTED', '客户端网络错误');
  const picture = page.waitForResponse(/default\/network\.png/);
  await openMine(page, 'emp-lin-haiyue');
  await row(page, /差旅政策/).click();
  await expect(front(page)).toContainText('差标及授权');
  // The tab "我的" loads the user's points each time it is opened.
  const points = page.waitForResponse(/getPointsAccountDetail/);
  await page.goBack();
  await Promise.all([picture, points]);
  await context.setOffline(true);
  await row(page, /差旅政策/).click();
  await page.getByRole('button', { name: '知道了' }).click();
  await expect(front(page)).toContainText('请检查网络');
  const shown = front(page).locator('app-error-status img');
  await expect.poll(() => shown.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0);
  await context.setOffline(false);
  await front(page).getByRole('button', { name: '重试' }).click();
  await expect(front(page)).toContainText('差标及授权');
});

test('the tab "我的" and the settings page show all rows at once, and each setting opens its page', async ({
  page,
}) => {
  await openHome(page, 'emp-lin-haiyue');
  await page.evaluate(() => {
    const counts: Record<string, Set<number>> = { 'page-person': new Set(), 'app-setting': new Set() };
    Object.assign(window, { counts });
    new MutationObserver(() => {
      for (const [selector, found] of Object.entries(counts)) {
        const rows = document.querySelectorAll(`${selector} app-menu-row`).length;
        if (rows) found.add(rows);
      }
    }).observe(document.body, { childList: true, subtree: true });
  });
  await page.locator('ion-tab-button', { hasText: '我的' }).click();
  await expect(row(page, /可用积分：\d+/)).toBeVisible();
  await row(page, '设置').click();
  await expect(row(page, /绑定手机\s*138/)).toBeVisible();
  // The lists must have had all their rows from the start. A row that appears late would move the others, and
  // the user would tap the wrong one.
  const sizes = await page.evaluate(() =>
    Object.values((window as unknown as { counts: Record<string, Set<number>> }).counts).map(
      ({ size }) => size,
    ),
  );
  expect(sizes).toEqual([1, 1]);
  for (const [name, path] of [
    ['我的信息', 'info'],
    ['切换身份', 'account'],
    ['重置密码', 'reset-password'],
    ['绑定手机', 'change-mobile'],
    ['注销', 'delete-account'],
  ]) {
    await row(page, new RegExp(name)).click();
    await expect(page).toHaveURL(new RegExp(`/${path}$`));
    await expect(front(page).getByRole('heading', { level: 1 })).toBeVisible();
    await page.goBack();
    await expect(row(page, '退出登录')).toBeVisible();
  }
  const message = waitForMessage(page, '清除缓存...');
  await row(page, '清除缓存').click();
  await message;
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await expect(row(page, '退出登录')).toBeVisible();
});

test('after signing out, the next user finds no data of the previous one', async ({ page, gateway }) => {
  await openMine(page, 'emp-lin-haiyue');
  await row(page, '设置').click();
  await expect(row(page, /绑定手机\s*138\*{4}8000/)).toBeVisible();
  await row(page, '退出登录').click();
  await page.getByRole('alertdialog').getByRole('button', { name: '取消' }).click();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  await row(page, '退出登录').click();
  await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).click();
  await expect(page).toHaveURL(/auth\/login$/);
  await expect.poll(async () => (await gateway.calls('employee/logout')).length).toBe(1);
  await expect.poll(() => storedText(page)).not.toMatch(/林知远|知远|13800138000|employee-emp/);

  await page.getByRole('button', { name: '同意', exact: true }).click();
  // Another user signs in, without a restart of the app.
  await page.getByRole('textbox', { name: '请输入手机号' }).fill('13700137000');
  await page.getByRole('button', { name: '发送验证码' }).click();
  await page.getByRole('textbox', { name: '请输入验证码' }).fill('123456');
  await page.getByRole('button', { name: '登录', exact: true }).click();
  await page.locator('ion-tab-button', { hasText: '我的' }).click();
  await expect(front(page).getByText('周予安')).toBeVisible();
  await expect(row(page, /可用积分：0/)).toBeVisible();
  await expect(row(page, '切换身份')).toHaveCount(0);
  await expect(page.locator('body')).not.toContainText('林知远');
  // Going back must not show data of the old user. The test stops at the page that was open before the app.
  const isOut = () => page.url().endsWith('/blank');
  for (let step = 0; step < 4 && !isOut(); step++) {
    await page.goBack();
    await expect(page.locator('body')).not.toContainText('林知远');
  }
  expect(isOut()).toBe(true);
});

/** All data that the app has stored on the device, as one text. */
const storedText = async (page: Page): Promise<string> =>
  JSON.stringify([
    await stored(page),
    await page.evaluate(() => [{ ...localStorage }, { ...sessionStorage }]),
  ]);

test('after signing out without a network, the sign-in page shows all its pictures', async ({
  page,
  context,
  troubles,
}) => {
  troubles.expect('ERR_INTERNET_DISCONNECTED');
  await openMine(page, 'emp-lin-haiyue');
  await row(page, '设置').click();
  await expect(row(page, /绑定手机\s*138/)).toBeVisible();
  await page.waitForFunction(() => customElements.get('ion-alert'));
  await page.waitForLoadState('networkidle');
  await context.setOffline(true);
  await row(page, '退出登录').click();
  await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).click();
  await expect(page).toHaveURL(/auth\/login$/);
  const pictures = () =>
    front(page)
      .locator('img')
      .evaluateAll(images => images.filter(image => (image as HTMLImageElement).naturalWidth).length);
  await expect.poll(pictures).toBe(2);
});
