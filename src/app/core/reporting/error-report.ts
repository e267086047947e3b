import { environment } from '../config/environment';
import { AppError } from '../http/app-error';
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

interface WaitingReport {
  event: ReportEvent;
  /** Sent instead if the user hasn't accepted the privacy policy. If undefined, nothing is sent. */
  anonymous?: ReportEvent;
}

export type Send = (dsn: string, events: readonly ReportEvent[]) => void;

/** Name under which error reports contain the signed-in user. */
export const userContext = '用户信息';

const maxWaiting = 30;
const maxBreadcrumbs = 30;

/**
 * Returns the parts of an error that browsers report without the user's consent: its kind and its positions in the
 * app's code, such as "main-X2.js:1:204". The message could contain the name of a traveller or the address of a
 * page. Undefined for failed requests and on phones, which then report nothing.
 */
function anonymousDetails(error: unknown): Pick<ReportEvent, 'text' | 'stack'> | undefined {
  if (environment.platform !== 'web' || !(error instanceof Error) || error instanceof AppError)
    return undefined;
  const positions = error.stack?.match(/[\w-]+\.js:\d+:\d+/g);
  return positions ? { text: error.name, stack: positions.join('\n') } : undefined;
}

/**
 * Collects error reports from the start of the app on. The code that sends them loads after the first paint.
 * Before the user has accepted the privacy policy, phones send nothing. Browsers then send errors of the app's
 * own code without any data of the user: a user who signs in by a link, DingTalk or WeChat never sees the policy.
 */
class ErrorReport {
  private options: ReportOptions | undefined;
  private send: Send | undefined;
  private waiting: WaitingReport[] = [];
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
    const stack = error instanceof Error ? error.stack : undefined;
    this.add('exception', asText(error), { stack, extra }, anonymousDetails(error));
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

  addBreadcrumb(category: string, text: string): void {
    this.breadcrumbs = [...this.breadcrumbs, { timestamp: Date.now(), category, text: scrub(text) }].slice(
      -maxBreadcrumbs,
    );
  }

  startSending(send: Send): void {
    this.send = send;
    consent$.subscribe(() => this.flush());
  }

  private add(
    kind: ReportEvent['kind'],
    text: string,
    more: Partial<ReportEvent>,
    anonymous?: Pick<ReportEvent, 'text' | 'stack'>,
  ): void {
    if (this.options && !this.options.dsn) return;
    const common = { kind, timestamp: Date.now(), release: this.options?.release ?? '' };
    const event: ReportEvent = {
      ...common,
      address: location.href,
      text,
      contexts: { ...this.contexts },
      breadcrumbs: this.breadcrumbs,
      ...more,
    };
    const report = {
      event: scrub(event),
      anonymous: anonymous && { ...common, address: '', contexts: {}, breadcrumbs: [], ...anonymous },
    };
    this.waiting = [...this.waiting, report].slice(-maxWaiting);
    this.flush();
  }

  private flush(): void {
    if (!this.send || !this.options) return;
    const toSend = ({ event, anonymous }: WaitingReport) => (hasConsent() ? event : anonymous);
    const events = this.waiting.map(toSend).filter(event => !!event);
    this.waiting = this.waiting.filter(report => !toSend(report));
    if (events.length) this.send(this.options.dsn, events);
  }
}

export const errorReport = new ErrorReport();
