import { isWindowOpen } from './top-window';

/** Whether a lazy-loaded file of the app did not arrive. Browsers word this error differently. */
export const isChunkLoadError = (error: unknown): boolean =>
  /dynamically imported module|importing a module script failed/i.test(String(error));

/** Whether the server can deliver the app now, so that a reload would work. */
export const isAppReached = (): Promise<boolean> =>
  fetch(location.pathname, { cache: 'no-store' }).then(
    answer => answer.ok,
    () => false,
  );

/**
 * Whether a reload loses no input: a page with the tab bar is shown, and no window is open. The URL is no
 * help, because it changes for a moment while "back" closes a window.
 */
const losesNothing = () => !!document.getElementById('myTabBar')?.getClientRects().length && !isWindowOpen();

/** True if the page was opened by a reload. If that didn't help, another reload won't either. */
const hasJustReloaded = () =>
  performance.getEntriesByType('navigation').some(entry => 'type' in entry && entry.type === 'reload');

async function until(holds: () => boolean | Promise<boolean>): Promise<void> {
  while (!(await holds())) await new Promise(done => setTimeout(done, 2000));
}

/**
 * Loads code in advance, and waits for a connection if needed. Many browsers repeat a failed import's error
 * until the page reloads, so the app then reloads as soon as no input is lost.
 */
export async function bring(load: () => Promise<unknown>): Promise<void> {
  const hasArrived = () =>
    load().then(
      () => true,
      () => false,
    );
  await until(() => navigator.onLine);
  if (await hasArrived()) return;
  await until(isAppReached);
  if ((await hasArrived()) || hasJustReloaded()) return;
  await until(losesNothing);
  location.reload();
}
