import type { Locator, Page } from '@playwright/test';
import { drag, expect, front, moveTo, settled, storeSession, test } from './app.ts';

type ScrollContent = HTMLElement & { scrollToBottom(): Promise<void> };

async function open(page: Page, address: string, title: string): Promise<Locator> {
  await storeSession(page, 'emp-lin-haiyue');
  await page.goto('/');
  await expect(page).toHaveURL(/tabs\/./);
  const opened = front(page);
  // Retries, because the app may still be opening its first page.
  await expect(async () => {
    await moveTo(page, address);
    await expect(opened.locator('ion-title')).toHaveText(title, { timeout: 2000 });
  }).toPass();
  return opened;
}

test('a form shows its errors and accepts a value from the dictionary', async ({ page }) => {
  const form = await open(page, '/dev-kit/forms', '表单');
  const email = form.getByRole('textbox', { name: '邮箱' });
  await email.fill('lin');
  await expect(form.getByText('邮箱格式错误')).toHaveCount(0);
  await email.blur();
  await expect(form.getByText('邮箱格式错误')).toBeVisible();
  await email.fill('lin@example.com');
  await expect(form.getByText('邮箱格式错误')).toHaveCount(0);

  // A tap anywhere on the row opens the field.
  await form.getByText('证件类型').click();
  await page
    .getByRole('radio', { name: '护照' })
    .or(page.getByRole('button', { name: '护照' }))
    .click();
  await expect(form.locator('ion-select')).toContainText('护照');
  await form.getByText('提交').click();
  await expect(form.getByText('必填项')).toHaveCount(4);
});

test('a list can be filtered and scrolled to its end', async ({ page }) => {
  const list = await open(page, '/dev-kit/lists', '列表与筛选');
  await list.getByText('筛选', { exact: true }).click();
  await list.getByRole('button', { name: '航空公司' }).click();
  await list.getByRole('checkbox', { name: '东航' }).click();
  await expect(list.getByRole('checkbox', { name: '不限航司' })).not.toBeChecked();
  await list.getByRole('button', { name: '移除东航' }).click();
  await expect(list.getByRole('checkbox', { name: '东航' })).not.toBeChecked();
  await list.getByRole('button', { name: '确定' }).click();

  await expect(async () => {
    await list.locator('ion-content').evaluate((content: ScrollContent) => content.scrollToBottom());
    await expect(list.getByText('没有更多了...')).toBeInViewport({ timeout: 500 });
  }).toPass();
  await expect(list.getByText('第60行')).toBeVisible();
});

test('a letter of the index shows its cities at once, and a tap selects one', async ({ page }) => {
  const picker = await open(page, '/dev-kit/pickers', '选择城市');
  await picker.getByRole('button', { name: 'T', exact: true }).click();

  // The cities that begin with the tapped letter must appear right below the index of letters.
  await expect(async () => {
    const group = (await picker.getByRole('heading', { name: 'T', exact: true }).boundingBox())!;
    const index = (await picker.locator('.index').boundingBox())!;
    expect(Math.abs(group.y - index.y - index.height)).toBeLessThanOrEqual(2);
  }).toPass();
  expect(await picker.locator('.city').count()).toBeLessThan(100);

  const city = picker.locator('h3:has-text("T") + .city');
  const name = (await city.textContent())!.trim();
  await city.click();
  await expect(picker.locator('ion-title')).toHaveText(name);
});

test('a government user finds the paying unit by a search', async ({ page }) => {
  const picker = await open(page, '/dev-kit/budget', '选择付款单位');
  await expect(picker.getByText('相关单位')).toBeVisible();
  await picker.getByRole('searchbox').fill('没有这个单位');
  await expect(picker.getByText('未找到该公务单位')).toBeVisible();
  await picker.getByRole('searchbox').fill('北京市教育');
  await picker.getByRole('button', { name: '北京市教育局' }).click();
  await expect(page).not.toHaveURL(/budget/);
});

test('dragging the call button moves it without calling, and a tap calls', async ({ page }) => {
  const picker = await open(page, '/dev-kit/pickers', '选择城市');
  const button = picker.getByRole('button', { name: '客服电话' });
  await settled(page);
  const { x, y } = (await button.boundingBox())!;
  await drag(page, [x + 20, y + 20], [x + 120, y - 180]);
  await expect.poll(async () => (await button.boundingBox())!.y).toBeCloseTo(y - 200, 0);
  await expect(page.locator('ion-alert')).toHaveCount(0);
  await button.click();
  await expect(page.getByText('咨询客服')).toBeVisible();
});
