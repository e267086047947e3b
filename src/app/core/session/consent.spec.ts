import { TestBed } from '@angular/core/testing';
import { Capacitor } from '@capacitor/core';
import { receiveReports } from '@testing/report-server';
import { DeviceInfo } from '../device/device-info';
import { errorReport } from '../reporting/error-report';
import { setConsent } from './consent';

it('device ids and error reports need an accepted privacy policy, and end when it is refused', async () => {
  vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
  const device = TestBed.inject(DeviceInfo);
  const sent = receiveReports();
  setConsent(false);
  errorReport.init({ release: 'v1', dsn: 'https://key@reports.example/4', tracesSampleRate: 0 });
  errorReport.startSending();
  const texts = () => sent.map(({ event }) => event.message);

  errorReport.captureMessage('at the sign-in');
  expect(await device.get()).toMatchObject({ uuid: '' });
  expect(texts()).toEqual([]);

  setConsent(true);
  expect(await device.get()).toMatchObject({ uuid: expect.stringMatching(/./) });
  expect(texts()).toEqual(['at the sign-in']);

  setConsent(false);
  errorReport.captureMessage('refused');
  expect(await device.get()).toMatchObject({ uuid: '' });
  expect(texts()).toEqual(['at the sign-in']);
});
