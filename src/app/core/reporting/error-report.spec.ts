import { environment } from '../config/environment';
import { AppError, ErrorType } from '../http/app-error';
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

it.each(['web', 'android'] as const)(
  'without an accepted privacy policy, reports contain no data of the user: %s',
  platform => {
    const before = environment.platform;
    onTestFinished(() => void (environment.platform = before));
    environment.platform = platform;
    Object.assign(errorReport, { send: undefined, waiting: [] });
    vi.spyOn(window, 'requestAnimationFrame').mockReturnValue(0);
    setConsent(false);
    const sent: ReportEvent[] = [];
    errorReport.init({ release: 'v1', dsn: 'https://key@reports.example/4', tracesSampleRate: 1 });
    errorReport.setContext('用户信息', { info: '林知远' });
    errorReport.addBreadcrumb('navigation', '/tabs/tmc/orders/flight-detail/260100921');

    const own = new TypeError("Cannot create property 'seat' on string '林知远'");
    own.stack = `${String(own)}
    at seatOf (https://m.travel.example/chunk-A1.js:1:204)
    at https://m.travel.example/?orderId=260100921#/tabs/tmc:12:3
    at main-B2.js:7:15`;
    errorReport.captureException(own, { url: '/tabs/tmc/orders/flight-detail/260100921' });
    errorReport.startSending((_dsn, events) => sent.push(...events));
    errorReport.captureException(new AppError(ErrorType.system, 99, '林知远没有护照', {}, '/front/v1/order'));
    errorReport.captureException({ name: '林知远' });
    errorReport.captureMessage('用户密码登录');
    errorReport.captureTrace('/tabs/tmc');
    const anonymous = {
      kind: 'exception',
      timestamp: expect.any(Number),
      release: 'v1',
      address: '',
      text: 'TypeError',
      stack: 'chunk-A1.js:1:204\nmain-B2.js:7:15',
      contexts: {},
      breadcrumbs: [],
    };
    expect(sent).toEqual(platform === 'web' ? [anonymous] : []);

    // The next user of the device accepts the policy, but only for reports of their own.
    errorReport.forgetUser();
    setConsent(true);
    errorReport.captureMessage('用户邀请');
    expect(sent.map(({ text }) => text)).toEqual([...(platform === 'web' ? ['TypeError'] : []), '用户邀请']);
  },
);
