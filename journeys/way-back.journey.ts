import type { Page } from '@playwright/test';
import { expect, front, hold, isAt, moveTo, openHome, setOff, test, waysBack } from './app.ts';

/**
 * Opens a page of the dev kit. The word "dingtalk" in the URL keeps the app from opening its home or sign-in
 * page instead.
 */
async function open(page: Page, address: string): Promise<void> {
  await page.goto('/?from=dingtalk#/dev-kit');
  await front(page).getByText('提示与弹窗').first().waitFor();
  await page.evaluate(target => (location.hash = target), `/dev-kit/${address}`);
  await isAt(page, new RegExp(`${address}$`));
}

/**
 * Overlays on pages of the dev kit. Columns: the page, the button that opens the overlay, the overlay's
 * element, and what happens when the user goes back: the overlay closes, it stays, or the user leaves the
 * page.
 */
const windows = [
  ['overlays', '一个按钮', 'ion-alert', 'closes'],
  ['overlays', '必须知道', 'ion-alert', 'closes'],
  ['overlays', '必须回答', 'ion-alert', 'stays'],
  ['overlays', '加载', 'ion-loading', 'stays'],
  ['overlays', '可离开的加载', 'ion-loading', 'leaves'],
  ['overlays', '短提示', 'ion-toast', 'leaves'],
  ['overlays', '弹窗', 'ion-modal', 'closes'],
  ['overlays', '选择菜单', 'ion-action-sheet', 'closes'],
  ['windows', '选择往返日期', 'app-orvo-calendar', 'closes'],
  ['windows', '弹窗日历', 'ion-modal', 'closes'],
  ['windows', '提示', 'ion-modal', 'closes'],
  ['windows', '长提示', 'ion-modal', 'closes'],
  ['windows', '证件', 'ion-modal', 'closes'],
  ['windows', '多步流程', 'ion-modal', 'closes'],
  ['windows', '下方', 'app-slide-cover .panel.show', 'closes'],
] as const;

for (const [way, goBack] of Object.entries(waysBack)) {
  for (const [address, name, selector, fate] of windows) {
    test(`the back button of the ${way} while the overlay "${name}" is open: ${fate}`, async ({ page }) => {
      await open(page, address);
      await front(page).getByText(name, { exact: true }).click();
      const window = page.locator(selector).first();
      await expect(window).toBeVisible();
      for (let step = fate === 'stays' ? 3 : 1; step; step--) await goBack(page);
      if (fate === 'stays') await expect(window).toBeVisible();
      if (fate === 'closes') await expect(window).toBeHidden();
      await isAt(page, fate === 'leaves' ? /dev-kit$/ : new RegExp(`${address}$`));
    });
  }
}

test("the second tap of a double tap doesn't reach the page behind the closing dialog", async ({ page }) => {
  await open(page, 'overlays');
  await front(page).getByText('一个按钮', { exact: true }).click();
  const taps = await page.evaluateHandle(() => {
    const reached: string[] = [];
    addEventListener('click', ({ target }) => reached.push((target as Element).className));
    return reached;
  });
  await page.getByRole('button', { name: '知道了' }).dblclick();
  expect(await taps.jsonValue()).toEqual([expect.stringContaining('alert-button')]);
  await expect(page.locator('ion-alert')).toHaveCount(0);
  await front(page).getByText('两个按钮', { exact: true }).click();
  await expect(page.locator('ion-alert')).toBeVisible();
});

const employee = 'emp-lin-haiyue';
const tap = (page: Page, name: string) => front(page).getByRole('button', { name }).click();

test("an address that is saved while the user opens another page doesn't stop that page", async ({
  page,
}) => {
  await openHome(page, employee);
  await moveTo(page, '/tabs/mine/general');
  await front(page).locator('ion-segment-button', { hasText: '地址' }).click();
  await tap(page, '编辑周敏（财务部）');
  const held = await hold(page, '**/address/update');
  await tap(page, '确定');
  const saving = await held();
  const arrive = await setOff(page, '/tabs/mine/setting/account');
  await saving.continue();
  await expect(page.locator('ion-toast')).toContainText('保存成功!');
  await arrive();
  await expect(front(page)).toContainText('切换身份');
});
