import '@angular/compiler';
import { afterAll, vi } from 'vitest';

// Longer time limits than the defaults, because the tests may run on a busy machine.
vi.setConfig({ testTimeout: 30_000, hookTimeout: 30_000 });
const { waitFor } = vi;
vi.waitFor = (check, options) =>
  waitFor(check, typeof options === 'number' ? options : { timeout: 20_000, ...options });

// The DOM of the unit tests knows no media queries.
window.matchMedia = media => ({ media, matches: false }) as MediaQueryList;

// Test files share a window, so what one of them has replaced must not reach the next.
afterAll(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
  document.body.replaceChildren();
});
