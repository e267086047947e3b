import type { Send } from './error-report';

export const send: Send = (dsn, events) => {
  const { username, host, pathname } = new URL(dsn);
  // Plain text avoids a preflight request to the other host. A failed report is not repeated.
  void fetch(`https://${host}/api${pathname}/events?key=${username}`, {
    method: 'POST',
    keepalive: JSON.stringify(events).length < 60_000,
    body: JSON.stringify(events),
  }).catch(() => undefined);
};
