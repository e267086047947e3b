import { Capacitor, registerPlugin } from '@capacitor/core';

/** Interface of the native plug-in "AnalyticsAgent". */
interface AnalyticsAgent {
  event(options: { name: string; label: string }): Promise<void>;
  eventWithParameters(options: { name: string; parameters: Record<string, unknown> }): Promise<void>;
  pageBegin(options: { page: string }): Promise<void>;
  pageEnd(options: { page: string }): Promise<void>;
}
const agent = registerPlugin<AnalyticsAgent>('AnalyticsAgent');

/** Undefined if the device doesn't have the plug-in. */
export const analyticsAgent = (): AnalyticsAgent | undefined =>
  Capacitor.isPluginAvailable('AnalyticsAgent') ? agent : undefined;
