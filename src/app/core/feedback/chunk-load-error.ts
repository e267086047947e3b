import { isWindowOpen } from './top-window';

/** What the browsers say when a part of the app that is loaded on demand does not arrive. */
export const isChunkLoadError = (error: unknown): boolean =>
  /dynamically imported module|importing a module script failed/i.test(String(error));

/** Whether the app could be loaded anew. */
export const isAppReached = (): Promise<boolean> =>
  fetch(location.pathname, { cache: 'no-store' }).then(
    answer => answer.ok,
    () => false,
  );

/**
 * The pages with the tab bar hold nothing that a fresh start would lose. The address can't tell: it changes for a moment
 * when a window answers a step back.
 */
const losesNothing = () => !!document.getElementById('myTabBar')?.getClientRects().length && !isWindowOpen();

/** A fresh start that did not help is none to try again. */
const hasJustReloaded = () =>
  performance.getEntriesByType('navigation').some(entry => 'type' in entry && entry.type === 'reload');

async function until(holds: () => boolean | Promise<boolean>): Promise<void> {
  while (!(await holds())) await new Promise(done => setTimeout(done, 2000));
}

/**
 * Brings code that has to be there before somebody needs it. Many browsers remember what did not arrive until the page is
 * loaded anew, so the app starts afresh once nothing is lost by it.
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
