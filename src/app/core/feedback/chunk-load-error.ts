import { isWindowOpen } from './top-window';

/** True if a lazy-loaded file of the app could not be loaded. Browsers word this error differently. */
export const isChunkLoadError = (error: unknown): boolean =>
  /dynamically imported module|importing a module script failed/i.test(String(error));

/** Whether the server can deliver the app now, so that a reload would work. */
export const isAppReached = (): Promise<boolean> =>
  fetch(location.pathname, { cache: 'no-store' }).then(
    answer => answer.ok,
    () => false,
  );

/** Pages with the tab bar have no forms, so a reload loses no input there. */
const canReloadSafely = () =>
  !!document.getElementById('myTabBar')?.getClientRects().length && !isWindowOpen();

/**
 * True if the page was opened by a reload. If the app's code can't be loaded even after that, another reload
 * won't help.
 */
const hasJustReloaded = () =>
  performance.getEntriesByType('navigation').some(entry => 'type' in entry && entry.type === 'reload');

async function until(holds: () => boolean | Promise<boolean>): Promise<void> {
  while (!(await holds())) await new Promise(done => setTimeout(done, 2000));
}

/**
 * Loads code in advance, once there is a connection. If that fails, the app reloads at a moment when no input
 * is lost: many browsers repeat a failed import only after a reload.
 */
export async function preloadCode(load: () => Promise<unknown>): Promise<void> {
  const hasArrived = () =>
    load().then(
      () => true,
      () => false,
    );
  await until(() => navigator.onLine);
  if (await hasArrived()) return;
  await until(isAppReached);
  if ((await hasArrived()) || hasJustReloaded()) return;
  await until(canReloadSafely);
  location.reload();
}
