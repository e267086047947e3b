import { asText } from '../logging/logger';
import { consent$, hasConsent } from '../session/consent';
import { scrub } from './scrubber';

export interface ReportOptions {
  release: string;
  /** "https://publicKey@host/projectNumber". Without it, no reports are sent. */
  dsn: string;
  /** How many of the user's steps to another page are reported: from 0 for none to 1 for all. */
  tracesSampleRate: number;
}

export interface ReportEvent {
  kind: 'exception' | 'message' | 'trace';
  timestamp: number;
  address: string;
  text: string;
  stack?: string;
  extra?: unknown;
  release: string;
  contexts: Record<string, unknown>;
  breadcrumbs: readonly Breadcrumb[];
}

export interface Breadcrumb {
  timestamp: number;
  category: string;
  text: string;
}

export type Send = (dsn: string, events: readonly ReportEvent[]) => void;

/** Name under which error reports contain the signed-in user. */
export const userContext = '用户信息';

const maxWaiting = 30;
const maxBreadcrumbs = 30;

/**
 * Collects error reports from the start of the app on. The code that sends them loads after the first paint,
 * and sends nothing before the user has accepted the privacy policy.
 */
class ErrorReport {
  private options: ReportOptions | undefined;
  private send: Send | undefined;
  private waiting: ReportEvent[] = [];
  private breadcrumbs: Breadcrumb[] = [];
  private readonly contexts: Record<string, unknown> = {};

  init(options: ReportOptions): void {
    this.options = options;
    if (!options.dsn) {
      this.waiting = [];
      return;
    }
    const load = () =>
      void import('./error-report-sender')
        .then(module => this.startSending(module.send))
        .catch(() => undefined);
    requestAnimationFrame(() => setTimeout(load));
  }

  captureException(error: unknown, extra?: unknown): void {
    this.add('exception', asText(error), {
      stack: error instanceof Error ? error.stack : undefined,
      extra,
    });
  }

  captureMessage(text: string, extra?: unknown): void {
    this.add('message', text, { extra });
  }

  captureTrace(text: string, extra?: unknown): void {
    if (Math.random() < (this.options?.tracesSampleRate ?? 0)) this.add('trace', text, { extra });
  }

  setContext(name: string, value: unknown): void {
    this.contexts[name] = value;
  }

  /** Removes the user's data, so that the next user's reports don't contain it. */
  forgetUser(): void {
    delete this.contexts[userContext];
    this.breadcrumbs = [];
  }

  addBreadcrumb(category: string, text: string): void {
    this.breadcrumbs = [...this.breadcrumbs, { timestamp: Date.now(), category, text: scrub(text) }].slice(
      -maxBreadcrumbs,
    );
  }

  startSending(send: Send): void {
    this.send = send;
    consent$.subscribe(() => this.flush());
  }

  private add(kind: ReportEvent['kind'], text: string, more: Partial<ReportEvent>): void {
    if (this.options && !this.options.dsn) return;
    const event: ReportEvent = {
      kind,
      timestamp: Date.now(),
      address: location.href,
      text,
      release: this.options?.release ?? '',
      contexts: { ...this.contexts },
      breadcrumbs: this.breadcrumbs,
      ...more,
    };
    this.waiting = [...this.waiting, scrub(event)].slice(-maxWaiting);
    this.flush();
  }

  private flush(): void {
    if (!this.send || !this.options || !this.waiting.length || !hasConsent()) return;
    const events = this.waiting;
    this.waiting = [];
    this.send(this.options.dsn, events);
  }
}

export const errorReport = new ErrorReport();
