/*
 * Checks what depends on the privacy consent, and how long the consent lasts. The first test turns
 * it off, on and off again, and compares the device id and the sent reports after each step. The
 * second runs a sign-in, an identity switch and a sign-out on two platforms.
 */
import { TestBed } from '@angular/core/testing';
import { Capacitor } from '@capacitor/core';
import { receiveReports } from '@testing/report-server';
import { environment } from '../config/environment';
import { DeviceInfo } from '../device/device-info';
import { errorReport } from '../reporting/error-report';
import { hasConsent, setConsent } from './consent';
import { PrivacyConsent } from './privacy-consent';
import { StorageService } from './storage.service';

it('device ids and error reports need an accepted privacy policy, and end when it is refused', async () => {
  vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
  const device = TestBed.inject(DeviceInfo);
  const sent = receiveReports();
  // The consent is a value of its module, not of the `TestBed`, so the test sets its own starting
  // state.
  setConsent(false);
  errorReport.init({ release: 'v1', dsn: 'https://key@reports.example/4', tracesSampleRate: 0 });
  errorReport.startSending();
  const texts = () => sent.map(({ event }) => event.message);

  errorReport.captureMessage('at the sign-in');
  expect(await device.get()).toMatchObject({ uuid: '' });
  expect(texts()).toEqual([]);

  setConsent(true);
  expect(await device.get()).toMatchObject({ uuid: expect.stringMatching(/./) });
  // The message captured before the consent arrives now: it was held back, not dropped.
  expect(texts()).toEqual(['at the sign-in']);

  setConsent(false);
  errorReport.captureMessage('refused');
  // The id was already read once with consent, so this also shows that a known id is no longer
  // returned after the refusal.
  expect(await device.get()).toMatchObject({ uuid: '' });
  expect(texts()).toEqual(['at the sign-in']);
});

it.each([
  ['a browser', 'web', false],
  ['a phone', 'android', true],
] as const)(
  'the consent given on %s outlives a sign-in, and a sign-out only on phones',
  async (_, platform, isKept) => {
    const before = environment.platform;
    // `environment` and the consent outlive a test, so both are put back even if an expectation
    // fails.
    onTestFinished(() => {
      environment.platform = before;
      setConsent(false);
    });
    environment.platform = platform;
    // The test calls nothing on this service. Creating it is enough for it to take part in the
    // sign-out below.
    TestBed.inject(PrivacyConsent);
    const storage = TestBed.inject(StorageService);
    setConsent(true);
    await storage.cacheAccountLoginResult({ accountToken: 'account', employeeToken: 'one' });
    await storage.switchEmployee('two');
    expect(hasConsent()).toBe(true);
    await storage.clearUserToken();
    expect(hasConsent()).toBe(isKept);
  },
);
