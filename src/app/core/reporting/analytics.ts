/*
 * Hands page views and events to the device's analytics agent. Without a connection or an agent
 * they are dropped, not kept for later.
 */
import { environment } from '../config/environment';
import { analyticsAgent } from '../device/analytics-agent';
import { consentGiven, hasConsent } from '../session/consent';

type Agent = NonNullable<ReturnType<typeof analyticsAgent>>;

/**
 * The consent is read when `consentGiven` has resolved, not at the call, so `record` runs with the
 * answer that holds at that moment.
 */
function sendToAgent(record: (agent: Agent) => Promise<void>): void {
  const agent = environment.isOnline ? analyticsAgent() : undefined;
  // Don't wait for the recording, and ignore its failures: it must not disturb what the user does.
  if (agent) void consentGiven.then(() => (hasConsent() ? record(agent) : undefined)).catch(() => undefined);
}

export const Analytics = {
  trackEvent: (name: string): void => sendToAgent(agent => agent.event({ name, label: 'release' })),
  trackEventWithParameters: (name: string, parameters: Record<string, unknown>): void =>
    sendToAgent(agent => agent.eventWithParameters({ name, parameters })),
  trackPageBegin: (page: string): void => sendToAgent(agent => agent.pageBegin({ page })),
  trackPageEnd: (page: string): void => sendToAgent(agent => agent.pageEnd({ page })),
};
