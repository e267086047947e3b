import type { Page } from '@playwright/test';
import { expect, front, moveTo, storeSession, test } from './app.ts';

const isAt = (page: Page, address: string | RegExp) =>
  expect.poll(() => new URL(page.url()).hash, { message: 'the address' }).toMatch(address);
const idle = (page: Page) => expect(page.locator('ion-loading, ion-toast')).toHaveCount(0);

test('change from the corporate to the government identity', async ({ page, gateway, troubles }) => {
  await storeSession(page, 'emp-lin-haiyue');
  await page.goto('/');
  await isAt(page, '#/tabs/tmc');
  await moveTo(page, '/tabs/mine/setting/account');
  const roles = front(page).getByRole('radio');
  await expect(roles).toHaveText([
    '海岳精密制造（苏州）有限公司',
    '临江市财政局',
    '澄岚个人会员',
    '公务员个人会员',
  ]);
  await expect(roles.first()).toBeChecked();

  // A refused choice changes nothing.
  await gateway.next({ path: 'chooseEmployeeRole', envelope: { code: 1004, message: '该身份已停用' } });
  await roles.nth(1).click();
  await expect(page.locator('ion-toast')).toContainText('该身份已停用');
  await expect(roles.first()).toBeChecked();
  await idle(page);
  troubles.length = 0;

  await roles.nth(1).click();
  await expect(page.locator('ion-toast')).toContainText('身份切换成功!');
  await expect(roles.nth(1)).toBeChecked();
  await idle(page);
  await moveTo(page, '/tabs/mine');
  await page.getByRole('tab', { name: '首页' }).click();
  await isAt(page, '#/tabs/gp-sk');
});

test.describe('an account without an identity', () => {
  test.beforeEach(async ({ page }) => {
    await page.goto('/');
    await page.getByRole('button', { name: '同意', exact: true }).click();
    await expect(page.locator('app-privacy-policy-modal')).toHaveCount(0);
  });
  const signIn = async (page: Page, mobile: string) => {
    await front(page).getByRole('textbox', { name: '请输入手机号' }).fill(mobile);
    await front(page).getByRole('button', { name: '发送验证码' }).click();
    await expect(front(page).getByRole('textbox', { name: '请输入验证码' })).toBeFocused();
    await page.keyboard.type('123456');
    await front(page).getByRole('button', { name: '登录', exact: true }).click();
    await isAt(page, '#/auth/invitation-process');
  };

  test('joins one of two organisations', async ({ page, gateway }) => {
    await signIn(page, '13900139000');
    const invitation = page.locator('app-invitation');
    await expect(invitation).toContainText(/2天\s*1小时\s*后过期/);
    await expect(invitation.getByRole('button', { name: '关闭' })).toHaveCount(0);
    await invitation.getByRole('button', { name: '这不是我的机构' }).click();
    await expect(invitation.getByAltText('已拒绝')).toBeVisible();
    await invitation.getByRole('tab', { name: '我的邀请2' }).click();
    await expect(invitation).toContainText('临江市财政局');
    await invitation.getByRole('button', { name: '确认加入' }).click();
    await isAt(page, '#/tabs/gp-sk');
    const [choice] = await gateway.calls('chooseEmployeeRole');
    expect(choice.body).toEqual({ employeeId: 'emp-tang-linjiang' });
  });

  test('becomes a member when nobody invites it', async ({ page, gateway, troubles }) => {
    await gateway.next({ path: 'getInvitationCodes', envelope: { code: 1301, message: '邀请服务繁忙' } });
    await signIn(page, '13612345678');
    await expect(page.locator('ion-alert')).toContainText('邀请服务繁忙');
    await page.keyboard.press('Escape');
    troubles.length = 0;
    await front(page).getByRole('button', { name: '重试' }).click();
    await idle(page);
    await expect(front(page).getByText('您当前暂无账号')).toBeVisible();
    await front(page).getByRole('button', { name: '公务员注册' }).click();
    await isAt(page, '#/tabs/gp-sk');
    const [request] = await gateway.calls('registerRole');
    expect(request.body).toEqual({ registerScene: 'GovernmentSK' });
  });
});
