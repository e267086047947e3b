import { Injectable } from '@angular/core';
import { Capacitor, registerPlugin } from '@capacitor/core';

/** What the native shells implement under the name "AnalyticsAgent". */
interface AnalyticsPlugin {
  event(options: { name: string; label: string }): Promise<void>;
  eventWithParameters(options: { name: string; parameters: Record<string, unknown> }): Promise<void>;
  pageBegin(options: { page: string }): Promise<void>;
  pageEnd(options: { page: string }): Promise<void>;
}
const plugin = registerPlugin<AnalyticsPlugin>('AnalyticsAgent');

/** The agent, or nothing where the device has none. */
export const analyticsAgent = (): AnalyticsPlugin | undefined =>
  Capacitor.isPluginAvailable('AnalyticsAgent') ? plugin : undefined;

@Injectable({ providedIn: 'root' })
export class AnalyticsAgent {
  get agent(): AnalyticsPlugin | undefined {
    return analyticsAgent();
  }
}
