import { environment } from '../config/environment';
import { AppError, isRefusal } from '../http/app-error';
import { asText } from '../logging/logger';
import { consent$, hasConsent } from '../session/consent';
import { type ReportEvent, randomId, reportUrl, sendReport, stackTrace } from './report-envelope';
import { scrub } from './scrubber';

export interface ReportOptions {
  release: string;
  /** "https://publicKey@host/projectNumber". Without it, no reports are sent. */
  dsn: string;
  /** How many of the user's steps to another page are reported: from 0 for none to 1 for all. */
  tracesSampleRate: number;
}

interface WaitingReport {
  event: ReportEvent;
  /** Sent instead if the user hasn't accepted the privacy policy. If undefined, nothing is sent. */
  anonymous?: ReportEvent;
}

/** Name under which error reports contain the signed-in user. */
export const userContext = '用户信息';

const maxWaiting = 30;
const maxBreadcrumbs = 30;

const exceptionEvent = (type: string, value: string | undefined, stack: string | undefined): ReportEvent => ({
  exception: { values: [{ type, value, stacktrace: stackTrace(stack) }] },
});

/**
 * Makes the server group the reports of failed requests by path and code. By default, it groups errors by their
 * stacks, and those of all failed requests are the same. Without a URL, "{{ default }}" stands for the stack.
 * Refusals, such as wrong passwords, are only warnings.
 */
const requestDetails = (error: AppError): ReportEvent => ({
  fingerprint: [error.url?.replace(/^https?:\/\/[^/]+|[?#].*/g, '') ?? '{{ default }}', String(error.code)],
  level: isRefusal(error) ? 'warning' : 'error',
});

/**
 * Returns the parts of an error that browsers report without the user's consent: its kind and its positions in the
 * app's code, such as "main-X2.js:1:204". The message could contain the name of a traveller or the address of a
 * page. Undefined for failed requests and on phones, which then report nothing.
 */
function anonymousEvent(error: unknown): ReportEvent | undefined {
  if (environment.platform !== 'web' || !(error instanceof Error) || error instanceof AppError)
    return undefined;
  const positions = error.stack?.match(/[\w-]+\.js:\d+:\d+/g);
  return positions ? exceptionEvent(error.name, undefined, positions.join('\n')) : undefined;
}

/**
 * Collects error reports from the start of the app on, and sends them after the first paint. Before the user has
 * accepted the privacy policy, phones send nothing. Browsers then send errors of the app's own code without any
 * data of the user: a user who signs in by a link, DingTalk or WeChat never sees the policy.
 */
class ErrorReport {
  private options: ReportOptions | undefined;
  private url: string | undefined;
  private isSending = false;
  private waiting: WaitingReport[] = [];
  private breadcrumbs: ReportEvent[] = [];
  private readonly contexts: Record<string, unknown> = {};
  /** The errors of the last minute, which are not reported again. */
  private readonly recent = new Set<string>();

  init(options: ReportOptions): void {
    this.options = options;
    this.url = reportUrl(options.dsn);
    if (!this.url) {
      this.waiting = [];
      return;
    }
    // By then, the app has read whether the user has accepted the privacy policy at an earlier start.
    requestAnimationFrame(() => setTimeout(() => this.startSending(), 1000));
  }

  captureException(error: unknown, extra?: unknown): void {
    const { name, message, stack }: Error =
      error instanceof Error ? error : { name: 'Error', message: asText(error) };
    // Pages that wait for seats or a payment repeat their request every few seconds, also while it fails.
    const key = [name, message, stack, asText(extra)].join();
    if (this.recent.has(key)) return;
    this.recent.add(key);
    setTimeout(() => this.recent.delete(key), 60_000);
    const event = {
      ...exceptionEvent(name, message, stack),
      ...(error instanceof AppError && requestDetails(error)),
      extra,
    };
    this.add(event, anonymousEvent(error));
  }

  captureMessage(message: string): void {
    this.add({ message, level: 'info' });
  }

  /** Reports how long a page took to open. */
  captureTrace(url: string, milliseconds: number): void {
    if (Math.random() >= (this.options?.tracesSampleRate ?? 0)) return;
    const trace = { trace_id: randomId(), span_id: randomId().slice(16), op: 'navigation' };
    this.add({
      type: 'transaction',
      transaction: url,
      transaction_info: { source: 'url' },
      start_timestamp: (Date.now() - milliseconds) / 1000,
      contexts: { ...this.contexts, trace },
    });
  }

  setContext(name: string, value: unknown): void {
    this.contexts[name] = value;
  }

  /**
   * Removes the user's data, so that the next user's reports don't contain it. Reports that wait for the user's
   * consent are removed, too: the next user can't give it.
   */
  forgetUser(): void {
    delete this.contexts[userContext];
    this.breadcrumbs = [];
    if (hasConsent()) return;
    this.waiting = this.waiting.flatMap(({ anonymous }) =>
      anonymous ? [{ event: anonymous, anonymous }] : [],
    );
  }

  addBreadcrumb(category: string, message: string): void {
    this.breadcrumbs = [
      ...this.breadcrumbs,
      { timestamp: Date.now() / 1000, category, message: scrub(message) },
    ].slice(-maxBreadcrumbs);
  }

  startSending(): void {
    this.isSending = true;
    consent$.subscribe(() => this.flush());
  }

  private add(event: ReportEvent, anonymous?: ReportEvent): void {
    if (this.options && !this.url) return;
    const timestamp = Date.now() / 1000;
    const report = {
      event: scrub({
        timestamp,
        request: { url: location.href },
        contexts: this.contexts,
        breadcrumbs: this.breadcrumbs,
        ...event,
      }),
      anonymous: anonymous && { timestamp, ...anonymous },
    };
    this.waiting = [...this.waiting, report].slice(-maxWaiting);
    this.flush();
  }

  private flush(): void {
    const { url, options } = this;
    if (!this.isSending || !url) return;
    const toSend = ({ event, anonymous }: WaitingReport) => (hasConsent() ? event : anonymous);
    const events = this.waiting.map(toSend).filter(event => !!event);
    this.waiting = this.waiting.filter(report => !toSend(report));
    for (const event of events) sendReport(url, { release: options?.release, ...event });
  }
}

export const errorReport = new ErrorReport();
