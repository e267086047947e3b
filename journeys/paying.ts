import type { Page } from '@playwright/test';
import { expect, front } from './app.ts';

/** The pay sheet: `app-credit-pay` if the organisation pays, `app-payment-picker` if the user pays. */
export const sheet = (page: Page) => page.locator('app-credit-pay, app-payment-picker');
export const outcome = (page: Page) => front(page).locator('app-outcome-card');

/** Waits for the question before a second order for the same trip, and opens the earlier order. */
export const openEarlierOrder = (page: Page): Promise<void> =>
  page
    .locator('ion-alert', { hasText: '您不久前提交过相同行程的订单，请先查看' })
    .getByRole('button', { name: '查看订单' })
    .click();

/**
 * Lets the app see the time between two taps as it is. Otherwise `app.ts` moves the page's clock on with each
 * tap. Call it before the app starts.
 */
export const useRealClock = (page: Page): Promise<unknown> =>
  page.addInitScript(() => void Reflect.deleteProperty(performance, 'now'));

/**
 * Taps the first visible button whose name matches one of `ways`, again and again, until the order is paid:
 * like a user who doesn't read the dialogs.
 */
export async function insist(
  page: Page,
  ways: readonly RegExp[],
  done = outcome(page).getByText('支付成功').first(),
): Promise<void> {
  await expect(async () => {
    if (await done.isVisible()) return;
    const windows = page.locator(
      'ion-alert, ion-modal, .ion-page:not(.ion-page-hidden) ion-footer, app-order-buttons',
    );
    for (const name of ways) {
      const button = windows.getByRole('button', { name }).last();
      if (await button.isVisible()) await button.click({ timeout: 1000 }).catch(() => undefined);
    }
    await expect(done).toBeVisible({ timeout: 1500 });
  }).toPass({ timeout: 60_000 });
}

/**
 * Imitates the browser inside WeChat, which has a function for payments. `isPaid` says what the user does
 * there: pay, cancel, or ("silent") switch back to the app without paying. With "late", the user pays, but
 * the gateway doesn't know it until the test calls `reportWechatPayment`.
 */
export const pretendWechat = (page: Page, isPaid: boolean | 'silent' | 'late') =>
  page.addInitScript(paid => {
    const invoke = async (
      _call: string,
      { package: prepay }: { package: string },
      done: (answer: object) => void,
    ) => {
      // If the user returns to the app without paying or cancelling, WeChat reports no result: the app only
      // notices that its page is visible again.
      if (paid === 'silent') {
        setTimeout(() => document.dispatchEvent(new Event('visibilitychange')));
        return;
      }
      const body = JSON.stringify({ prepayId: prepay.replace('prepay_id=', ''), isPaid: true });
      if (paid === true) await fetch('/__gateway/wechat', { method: 'POST', body });
      done({ err_msg: `get_brand_wcpay_request:${paid ? 'ok' : 'cancel'}` });
    };
    Object.assign(globalThis, { WeixinJSBridge: { invoke } });
  }, isPaid);

/** WeChat reports the latest payment to the gateway as successful. The app may have seen it as cancelled. */
export const reportWechatPayment = (page: Page): Promise<unknown> =>
  page.request.post('/__gateway/wechat', { data: { isPaid: true } });
