import { errorReport } from '@app/core/reporting/error-report';

interface ReceivedReport {
  url: string;
  keepalive: boolean;
  bytes: number;
  type: string;
  // eslint-disable-next-line @typescript-eslint/no-explicit-any
  event: any;
}

/**
 * Reads a report as its server does. The first line is about the request and the second about the payload, whose
 * length in bytes it may contain. Otherwise, the payload ends with its line.
 */
function readEnvelope(body: string): Pick<ReceivedReport, 'bytes' | 'type' | 'event'> {
  let rest = Buffer.from(body);
  const bytes = rest.length;
  const next = (length = (rest.indexOf('\n') + 1 || rest.length + 1) - 1) => {
    const part = rest.toString('utf8', 0, length);
    rest = rest.subarray(length + 1);
    return JSON.parse(part);
  };
  const { event_id } = next();
  const { type, length } = next();
  const event = next(length);
  expect(event_id).toMatch(/^[0-9a-f]{32}$/);
  expect(event.event_id).toBe(event_id);
  expect(rest).toHaveLength(0);
  return { bytes, type, event };
}

/**
 * Returns the reports that the app sends from now on. To the app, each request seems to fail, which it must ignore.
 * The test itself has to call `startSending`, which the app otherwise does a second after its first page.
 */
export function receiveReports(): ReceivedReport[] {
  const received: ReceivedReport[] = [];
  vi.spyOn(window, 'requestAnimationFrame').mockReturnValue(0);
  vi.stubGlobal('fetch', (url: string, { body, keepalive }: { body: string; keepalive: boolean }) => {
    received.push({ url, keepalive, ...readEnvelope(body) });
    return Promise.reject(new TypeError('Failed to fetch'));
  });
  // Another test may have started to send reports, or reported the same error.
  Object.assign(errorReport, { isSending: false, waiting: [], recent: new Set() });
  onTestFinished(() => errorReport.init({ release: '', dsn: '', tracesSampleRate: 0 }));
  return received;
}
