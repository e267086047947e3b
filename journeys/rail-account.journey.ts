import type { Locator, Page } from '@playwright/test';
import { expect, front, isAt, loseAnswer, test, waysBack } from './app.ts';
import { openRailLogin } from './trains.ts';

const login = (page: Page) => page.locator('app-train-account-login');
const proof = (page: Page) => page.locator('app-train-account-validation-modal');
const button = (place: Page | Locator, name: string) => place.getByRole('button', { name, exact: true });

async function goToProof(page: Page): Promise<void> {
  await button(page, '去核验').click();
  await expect(proof(page)).toBeVisible();
}

async function sendCode(page: Page, code: string): Promise<void> {
  await proof(page).getByRole('textbox').fill(code);
  await button(proof(page), '完成核验').click();
}

/** Sends the events that the app gets when the user switches to another app and back. */
async function leaveAndReturn(page: Page): Promise<void> {
  for (const event of ['pause', 'resume']) {
    await page.evaluate(name => document.dispatchEvent(new Event(name)), event);
  }
}

async function bookHerself(page: Page): Promise<void> {
  await expect(front(page).locator('app-passenger-card', { hasText: '周予安' })).toBeVisible();
  // If the total arrived after the tap, the app would ask the user to check it, and send no order.
  await expect(front(page).locator('app-fee-foot strong')).toHaveText(/￥\d/);
  await button(front(page), '去付款').dblclick();
}

test('after verification by SMS the user books a train with her own 12306 account', async ({
  page,
  gateway,
}) => {
  await openRailLogin(page);
  await expect(login(page).getByRole('textbox', { name: '手机号' })).toHaveValue('13700137002');
  await login(page).getByRole('textbox', { name: '密码' }).fill('rail-2026');
  await button(login(page), '登录12306').dblclick();
  await goToProof(page);
  expect(await gateway.calls('domestic-train/login')).toHaveLength(1);

  // The first code has expired. The user then leaves the app to send a text message to 12306, and returns.
  await gateway.next({
    path: 'verifyAccountMobile',
    envelope: { code: 0, data: { success: false, description: '验证码已过期，请重新发送短信' } },
  });
  await sendCode(page, '654321');
  await expect(page.getByText('验证码已过期，请重新发送短信')).toBeVisible();
  const message = proof(page).getByRole('link', { name: '发送短信验证码' });
  await expect(message).toHaveAttribute('href', /^sms:12306[?&]body=999$/);
  // The link would open the phone's app for text messages. The test machine has none, and a browser that
  // searches for one may ignore further taps.
  await message.evaluate(link => link.addEventListener('click', event => event.preventDefault()));
  await message.click();
  await leaveAndReturn(page);
  await expect(proof(page).getByRole('textbox')).toHaveValue('654321');

  await proof(page).getByRole('textbox').fill('123456');
  await button(proof(page), '完成核验').dblclick();
  await isAt(page, /train\/fill-order$/);
  await expect(login(page)).toHaveCount(0);
  expect(await gateway.calls('verifyAccountMobile')).toHaveLength(2);

  await expect(front(page).locator('app-rail-account-row')).toContainText('13700137002');
  await bookHerself(page);
  await isAt(page, /fill-order\/pay\?orderId=\d+/);
  const orders = await gateway.calls('train/placeOrder');
  expect(orders.map(({ body }) => body)).toMatchObject([
    { placeBySelf: true, loginUsername: '13700137002', turnToManualBooking: false },
  ]);
});

test('lost responses lead to no second verification code and no second order', async ({
  page,
  gateway,
  troubles,
}) => {
  troubles.expect('Failed to load resource', '网络异常');
  await openRailLogin(page);
  await loseAnswer(page, 'loginWithExistAccount');
  await button(login(page), '登录').click();
  await button(page, '知道了').click();
  await button(login(page), '登录').click();
  await goToProof(page);

  // The first request never reaches the gateway. The second one does, but its response is lost. The user must
  // get back to the booking form nevertheless.
  await page.route('**/verifyAccountMobile*', route => route.abort(), { times: 1 });
  await sendCode(page, '123456');
  await expect(page.getByText('网络异常')).toBeVisible();
  await loseAnswer(page, 'verifyAccountMobile');
  await button(proof(page), '完成核验').click();
  await isAt(page, /train\/fill-order$/);

  await loseAnswer(page, 'verifyBeforeSelfBuy');
  await bookHerself(page);
  await button(page, '知道了').click();
  expect(await gateway.calls('train/placeOrder')).toHaveLength(0);
  await button(front(page), '去付款').click();
  await isAt(page, /fill-order\/pay/);
  expect(await gateway.calls('train/placeOrder')).toHaveLength(1);
});

test("if the login to 12306 isn't possible, the agency buys the ticket", async ({ page, gateway }) => {
  await openRailLogin(page);
  await login(page).getByRole('textbox', { name: '手机号' }).fill('13700137005');
  await login(page).getByRole('textbox', { name: '密码' }).fill('rail-2026');
  await button(login(page), '登录12306').click();
  await expect(page.getByRole('alertdialog')).toContainText('12306系统维护中，暂时无法登录；是否发起');
  await button(page, '申请澄岚代订车票').click();
  await isAt(page, /train\/fill-order$/);
  await bookHerself(page);
  await isAt(page, /fill-order\/pay/);
  const orders = await gateway.calls('train/placeOrder');
  expect(orders.map(({ body }) => body['turnToManualBooking'])).toEqual([true]);
  expect(await gateway.calls('verifyBeforeSelfBuy')).toHaveLength(0);
});

test('going back or Escape closes the agreement, then the 12306 login, and stays on the page of the train', async ({
  page,
}) => {
  await openRailLogin(page);
  const pressEscape = () => page.keyboard.press('Escape');
  const password = login(page).getByRole('textbox', { name: '密码' });
  for (const goBack of [...Object.values(waysBack), pressEscape]) {
    await password.fill('rail-2026');
    // With an input method, Escape first cancels the word that the user is composing, and must not close the login.
    await password.dispatchEvent('keydown', { key: 'Escape', isComposing: true });
    await button(login(page), '《帐户授权协议》').click();
    await expect(page.locator('app-special-statement')).toBeVisible();
    await goBack(page);
    await expect(page.locator('app-special-statement')).toHaveCount(0);
    await expect(password).toHaveValue('rail-2026');
  }
  await pressEscape();
  await expect(login(page)).toHaveCount(0);
  await isAt(page, /train-seat$/);
});

test('any edit of a stored 12306 password removes all of it, so that it can not be read', async ({
  page,
  gateway,
}) => {
  await openRailLogin(page);
  const mobile = login(page).getByRole('textbox', { name: '手机号' });
  const password = login(page).getByRole('textbox', { name: '密码' });
  const keys = page.keyboard;
  await login(page).getByRole('button', { name: '显示密码' }).click();
  const edits: [selected: [from: number, to: number], edit: () => Promise<void>, left: string][] = [
    [[3, 3], () => keys.type('abc'), 'abc'],
    [[3, 5], () => keys.type('abc'), 'abc'],
    [[3, 3], () => keys.press('Backspace'), ''],
    [[0, 0], () => keys.press('Delete'), ''],
    [[3, 3], () => password.fill('from-a-password-manager'), 'from-a-password-manager'],
    [
      [3, 5],
      async () => {
        await mobile.press('ControlOrMeta+a');
        await mobile.press('ControlOrMeta+c');
        await password.press('ControlOrMeta+v');
      },
      '13700137002',
    ],
  ];
  for (const [selected, edit, left] of edits) {
    await gateway.next({
      path: 'loginWithExistAccount',
      envelope: { code: 0, data: { success: false, operationOnLoginFail: 'CheckIdentity' } },
    });
    await button(login(page), '登录').first().click();
    await expect(password).toHaveAttribute('type', 'password');
    await expect(page.locator('ion-loading')).toHaveCount(0);
    await password.focus();
    await password.evaluate((field: HTMLInputElement, range) => field.setSelectionRange(...range), selected);
    await edit();
    await expect(password).toHaveValue(left);
    await expect(password).toHaveAttribute('type', 'text');
  }
});
