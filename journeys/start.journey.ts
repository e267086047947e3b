import { expect, test } from './app.ts';

test('the app starts', async ({ page }) => {
  await page.goto('/');
  await expect(page.locator('app-root ion-app')).toBeVisible();
});
