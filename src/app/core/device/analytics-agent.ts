import { Capacitor, registerPlugin } from '@capacitor/core';

/** What the native shells implement under the name "AnalyticsAgent". */
interface AnalyticsAgent {
  event(options: { name: string; label: string }): Promise<void>;
  eventWithParameters(options: { name: string; parameters: Record<string, unknown> }): Promise<void>;
  pageBegin(options: { page: string }): Promise<void>;
  pageEnd(options: { page: string }): Promise<void>;
}
const agent = registerPlugin<AnalyticsAgent>('AnalyticsAgent');

/** Nothing where the device has no agent. */
export const analyticsAgent = (): AnalyticsAgent | undefined =>
  Capacitor.isPluginAvailable('AnalyticsAgent') ? agent : undefined;
