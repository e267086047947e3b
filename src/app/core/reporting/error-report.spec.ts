import { environment } from '../config/environment';
import { setConsent } from '../session/consent';
import { ReportEvent, errorReport } from './error-report';
import { ErrorReportSetupService } from './error-report-setup.service';

it('sends reports from before it was ready, without the secrets in sign-in URLs', () => {
  // Another test may have started to send reports.
  Object.assign(errorReport, { send: undefined, waiting: [] });
  // In the next animation frame, `init` would load the code that sends reports to the server. Prevent this:
  // the test collects the reports in `sent`.
  vi.spyOn(window, 'requestAnimationFrame').mockReturnValue(0);
  setConsent(true);
  const init = vi.spyOn(errorReport, 'init');
  new ErrorReportSetupService().setup();
  expect(init).toHaveBeenCalledWith({ release: `v${environment.version}`, dsn: '', tracesSampleRate: 0.7 });

  const sent: ReportEvent[] = [];
  errorReport.init({ release: 'v1', dsn: 'https://key@reports.example/4', tracesSampleRate: 1 });
  errorReport.setContext('用户信息', { info: 'x' });
  errorReport.addBreadcrumb('navigation', '/auth/token-login?token=SECRET&isRedirect=true');
  errorReport.captureException(new Error('no page #/auth/wechat?a=1&code=SECRET'), {
    url: '/x?accountToken=SECRET',
  });
  errorReport.startSending((_dsn, events) => sent.push(...events));
  errorReport.captureTrace('/auth/token-login?token=SECRET');
  expect(sent.map(event => event.kind)).toEqual(['exception', 'trace']);
  expect(sent[0].contexts).toEqual({ 用户信息: { info: 'x' } });
  expect(JSON.stringify(sent)).not.toContain('SECRET');
  expect(sent[0].breadcrumbs[0].text).toBe('/auth/token-login?token=***&isRedirect=true');

  errorReport.forgetUser();
  errorReport.captureMessage('of the next user');
  expect(sent.at(-1)).toMatchObject({ contexts: {}, breadcrumbs: [] });
});
