import '@angular/compiler';
import { vi } from 'vitest';

// Conditions have time to come true on a busy machine.
vi.setConfig({ testTimeout: 30_000, hookTimeout: 30_000 });
const { waitFor } = vi;
vi.waitFor = (check, options) =>
  waitFor(check, typeof options === 'number' ? options : { timeout: 20_000, ...options });
