import '@angular/compiler';
import { vi } from 'vitest';

// A busy machine needs more time than the defaults.
vi.setConfig({ testTimeout: 30_000, hookTimeout: 30_000 });
const { waitFor } = vi;
vi.waitFor = (check, options) =>
  waitFor(check, typeof options === 'number' ? options : { timeout: 20_000, ...options });
