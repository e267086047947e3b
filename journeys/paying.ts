import type { Page } from '@playwright/test';
import { expect, front } from './app.ts';

/** The pay sheet that an order opens. */
export const sheet = (page: Page) => page.locator('app-credit-pay, app-payment-picker');
export const outcome = (page: Page) => front(page).locator('app-outcome-card');

/** Taps what leads on, as somebody would who wants the order paid and reads little. */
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

/** What the browser of WeChat offers; the user pays or gives up at once, or comes back by the app switcher. */
export const pretendWechat = (page: Page, isPaid: boolean | 'silent') =>
  page.addInitScript(paid => {
    const invoke = async (
      _call: string,
      { package: prepay }: { package: string },
      done: (answer: object) => void,
    ) => {
      // WeChat never answers then: all that the page hears of is that it is seen again.
      if (paid === 'silent') {
        setTimeout(() => document.dispatchEvent(new Event('visibilitychange')));
        return;
      }
      const body = JSON.stringify({ prepayId: prepay.replace('prepay_id=', ''), isPaid: true });
      if (paid) await fetch('/__gateway/wechat', { method: 'POST', body });
      done({ err_msg: `get_brand_wcpay_request:${paid ? 'ok' : 'cancel'}` });
    };
    Object.assign(globalThis, { WeixinJSBridge: { invoke } });
  }, isPaid);
