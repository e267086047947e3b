import type { Send } from './error-report';

export const send: Send = (dsn, events) => {
  const { username, host, pathname } = new URL(dsn);
  // Plain text needs no permission request to another host; a lost report is not worth a repeat.
  void fetch(`https://${host}/api${pathname}/events?key=${username}`, {
    method: 'POST',
    keepalive: JSON.stringify(events).length < 60_000,
    body: JSON.stringify(events),
  }).catch(() => undefined);
};
