import { Injectable } from '@angular/core';

interface JsSdk {
  config(settings: Record<string, unknown>): void;
  ready(done: (detail?: unknown) => void): void;
  error(failed: (detail?: unknown) => void): void;
}

/** The script that the start page loads for the WeChat browser. */
@Injectable({ providedIn: 'root' })
export class WechatJsSdk {
  /** Absent while the script has not loaded, and wherever it cannot. */
  get sdk(): JsSdk | undefined {
    return (globalThis as { wx?: JsSdk }).wx;
  }
}
