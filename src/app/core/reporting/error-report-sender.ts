import type { Send } from './error-report';

export const send: Send = (dsn, events) => {
  const { username, host, pathname } = new URL(dsn);
  // The reports are sent as plain text: for JSON, the browser would first have to ask the other server for
  // permission. A failed report is not sent again.
  void fetch(`https://${host}/api${pathname}/events?key=${username}`, {
    method: 'POST',
    keepalive: JSON.stringify(events).length < 60_000,
    body: JSON.stringify(events),
  }).catch(() => undefined);
};
