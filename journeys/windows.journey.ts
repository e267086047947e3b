import type { Locator, Page } from '@playwright/test';
import { drag, expect, front, test } from './app.ts';

test.use({ animated: true });

/**
 * Opens a page of the dev kit. The word "dingtalk" in the URL keeps the app from opening its home or sign-in
 * page instead.
 */
const open = (page: Page, address: string) => page.goto(`/?from=dingtalk#/dev-kit/${address}`);

test('a date range is selected in the calendar, and closing the calendar keeps it', async ({ page }) => {
  await open(page, 'windows');
  const opener = page.getByRole('button', { name: '选择往返日期' });
  const calendar = page.getByRole('dialog', { name: '选择日期' });
  const months = calendar.locator('app-calendar-month');
  const day = (month: number, date: number) =>
    months
      .nth(month)
      .getByRole('button')
      .nth(date - 1);

  await opener.click();
  await day(1, 20).click();
  const hint = page.getByText('请选择离店日期');
  await expect(hint).toBeVisible();
  // The hint covers some days of the calendar. A tap on it must select the day underneath.
  const isDayBelow = (text: HTMLElement) => {
    const { x, y } = text.getBoundingClientRect();
    return !!document.elementFromPoint(x, y)?.closest('app-orvo-calendar');
  };
  await expect.poll(() => hint.evaluate(isDayBelow)).toBe(true);
  await day(2, 3).click();
  await expect(calendar).toHaveCount(0);
  await expect(hint).toHaveCount(0);
  const picked = page.getByText('已选：');
  await expect(picked).toHaveText(/已选：\d{4}-\d\d-20 至 \d{4}-\d\d-03/);
  await expect(opener).toBeFocused();

  const before = await picked.textContent();
  await opener.click();
  await expect(months).toHaveCount(13);
  await page.keyboard.press('Escape');
  await expect(calendar).toHaveCount(0);
  await expect(picked).toHaveText(before!);
});

test('the calendar in a modal returns the date after the modal has closed', async ({ page }) => {
  await open(page, 'windows');
  await page.getByRole('button', { name: '弹窗日历' }).click();
  await page
    .getByRole('dialog', { name: '选择日期' })
    .getByRole('button', { name: /今天 \d+/ })
    .click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(page.getByText('已选：')).toHaveText(/已选：\d{4}-\d\d-\d\d$/);
});

test('a modal keeps the focus inside and returns it when it closes', async ({ page }) => {
  await open(page, 'windows');
  const opener = page.getByRole('button', { name: '长提示' });
  await opener.click();
  const last = page.getByRole('button', { name: '赶紧订' });
  await expect(last).toBeVisible();
  for (let step = 0; step < 6; step++) {
    await page.keyboard.press('Tab');
    expect(await page.evaluate(() => !!document.activeElement?.closest('ion-modal'))).toBe(true);
  }
  await last.click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(opener).toBeFocused();
});

test("only modals at the bottom leave space for the phone's navigation bar", async ({ page }) => {
  const windows = { windows: ['说明', '34px'], overlays: ['弹窗', '0px'] };
  for (const [address, [opener, room]] of Object.entries(windows)) {
    await open(page, address);
    await page.addStyleTag({ content: ':root { --mvr-safe-bottom: 34px !important }' });
    await page.getByRole('button', { name: opener, exact: true }).click();
    const content = page.locator('ion-modal > .ion-page');
    await expect(content).toBeVisible();
    // Older browsers return the value with the spaces of the style sheet.
    await expect(content).toHaveCSS('--mvr-safe-bottom', new RegExp(`^ *${room} *$`));
    await page.keyboard.press('Escape');
    await expect(content).toHaveCount(0);
  }
});

test('a flow of several pages runs inside one modal', async ({ page }) => {
  await open(page, 'windows');
  await page.getByRole('button', { name: '多步流程' }).click();
  await page.getByRole('button', { name: '下一步' }).click();
  await expect(page.getByText('第2步')).toBeVisible();
  await front(page).getByRole('button', { name: '完成' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
});

test('the photo preview starts at the tapped picture and preloads the next one', async ({ page }) => {
  await open(page, 'windows');
  await page.getByRole('button', { name: '多张图片' }).click();
  const preview = page.locator('app-photo-preview');
  await expect(preview.getByText('3 / 8')).toBeVisible();
  await expect(preview.locator('app-orvo-img')).toHaveCount(3);
  await drag(page, [300, 400], [60, 400]);
  await expect(preview.getByText('4 / 8')).toBeVisible();
  await expect(preview.locator('app-orvo-img')).toHaveCount(4);
  await preview.getByRole('button', { name: '返回' }).click();
  await expect(page.getByRole('button', { name: '多张图片' })).toBeVisible();
});

type Dismissible = HTMLElement & { onDidDismiss(): Promise<{ role?: string }> };

/**
 * Taps a button twice. The app's clock stands still between the taps, so that they count as a double tap even
 * on a slow machine.
 */
async function doubleTap(page: Page, button: Locator, result: Locator): Promise<void> {
  const clock = await page.evaluateHandle(() => {
    const { now } = performance;
    const stop = () => {
      const time = performance.now();
      performance.now = () => time;
    };
    addEventListener('click', stop, { capture: true, once: true });
    return { restore: () => void (performance.now = now) };
  });
  await button.click();
  await expect(result).toBeVisible();
  await page.mouse.down({ clickCount: 2 });
  await page.mouse.up({ clickCount: 2 });
  await clock.evaluate(({ restore }) => restore());
}

test('a double tap opens an overlay, and only a further tap closes it', async ({ page }) => {
  await open(page, 'overlays');
  for (const [name, selector, answer, role] of [
    ['一个按钮', 'ion-alert', '知道了', undefined],
    ['选择菜单', 'ion-action-sheet', '取消', 'cancel'],
    ['弹窗', 'ion-modal', '知道了', undefined],
  ] as const) {
    const window = page.locator(selector);
    await doubleTap(page, page.getByText(name, { exact: true }), window);
    const end = window.evaluate((element: Dismissible) => element.onDidDismiss());
    await window.getByRole('button', { name: answer }).click();
    expect((await end).role).toBe(role);
    await expect(window).toHaveCount(0);
  }
});
