import type { Send } from './error-report';

export const send: Send = (dsn, events) => {
  const { username, host, pathname } = new URL(dsn);
  // Don't set a JSON content type: the browser would send two requests each time.
  void fetch(`https://${host}/api${pathname}/events?key=${username}`, {
    method: 'POST',
    keepalive: JSON.stringify(events).length < 60_000,
    body: JSON.stringify(events),
  }).catch(() => undefined);
};
