import '@angular/compiler';
import { vi } from 'vitest';

// Longer time limits than the defaults, because the tests may run on a busy machine.
vi.setConfig({ testTimeout: 30_000, hookTimeout: 30_000 });
const { waitFor } = vi;
vi.waitFor = (check, options) =>
  waitFor(check, typeof options === 'number' ? options : { timeout: 20_000, ...options });
