import type { Page } from '@playwright/test';
import { expect, front, isAt, test, waysBack } from './app.ts';

/** An address that names DingTalk keeps the start from choosing the first page itself. */
async function open(page: Page, address: string): Promise<void> {
  await page.goto('/?from=dingtalk#/dev-kit');
  await front(page).getByText('提示与弹窗').first().waitFor();
  await page.evaluate(target => (location.hash = target), `/dev-kit/${address}`);
  await isAt(page, new RegExp(`${address}$`));
}

/** What stands over a page, the button that brings it, and what a step back does to it. */
const windows = [
  ['overlays', '一个按钮', 'ion-alert', 'closes'],
  ['overlays', '两个按钮', 'ion-alert', 'closes'],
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
  ['windows', '说明', 'ion-modal', 'closes'],
  ['windows', '证件', 'ion-modal', 'closes'],
  ['windows', '多步流程', 'ion-modal', 'closes'],
  ['windows', '下方', 'app-slide-cover .panel.show', 'closes'],
] as const;

for (const [way, goBack] of Object.entries(waysBack)) {
  for (const [address, name, selector, fate] of windows) {
    test(`${way}: a step back at "${name}" ${fate}`, async ({ page }) => {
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

test('the second tap of a double tap never reaches what lies behind the window', async ({ page }) => {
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
