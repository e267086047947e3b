/** Fields of a report, named as in Sentry's event format. */
export type ReportEvent = Record<string, unknown>;

/**
 * A line of a stack: "at open (https://localhost/main-X2.js:1:204)" in Chromium,
 * "open@capacitor://localhost/main-X2.js:1:204" on iPhones. Anonymous functions have no name.
 */
const stackLine = /^(?: *at (?:async )?)?(?:(.*?)(?: \(|@))?(\S+):(\d+):(\d+)\)?$/gm;

/** Returns the positions in a stack, the oldest call first. */
export function stackTrace(stack = ''): unknown {
  const frames = [...stack.matchAll(stackLine)].map(([, name, filename, line, column]) => ({
    function: name || undefined,
    filename,
    lineno: +line,
    colno: +column,
  }));
  return frames.length ? { frames: frames.reverse() } : undefined;
}

/** Returns the URL that receives the reports. Undefined if the `dsn` is empty or malformed. */
export function reportUrl(dsn: string): string | undefined {
  const [, scheme, key, host, project] = /^(https?:\/\/)(\w+)@(.+)\/(\d+)$/.exec(dsn) ?? [];
  // Spotlight, which shows the reports on a developer's machine, needs this `sentry_client`.
  const client = 'sentry_version=7&sentry_client=sentry.javascript.browser';
  return project && `${scheme}${host}/api/${project}/envelope/?sentry_key=${key}&${client}`;
}

/** Returns 32 random hex digits. Pages without https have no `crypto.randomUUID`. */
export const randomId = (): string =>
  Array.from(crypto.getRandomValues(new Uint8Array(16)), byte => byte.toString(16).padStart(2, '0')).join('');

/** Size of the reports that are on their way. */
let pendingBytes = 0;

/** Sends a report in Sentry's envelope format: three lines of JSON. */
export function sendReport(url: string, event: ReportEvent): void {
  const event_id = randomId();
  const lines = [
    { event_id, sent_at: new Date() },
    { type: event['type'] ?? 'event' },
    {
      event_id,
      platform: 'javascript',
      // Without `infer_ip`, the server stores the user's IP address.
      sdk: { name: 'travel', version: '1', settings: { infer_ip: 'never' } },
      ...event,
    },
  ];
  const body = lines.map(line => JSON.stringify(line)).join('\n');
  const { size } = new Blob([body]);
  pendingBytes += size;
  // With `keepalive`, the report also arrives if the page closes. Browsers refuse it for more than 64 kB at once.
  fetch(url, { method: 'POST', body, keepalive: pendingBytes < 60_000 })
    .catch(() => undefined)
    .finally(() => (pendingBytes -= size));
}
