import { TestBed } from '@angular/core/testing';
import { type Observable, Subject, of } from 'rxjs';
import { FakeOverlays, provideOverlays } from '../../../../testing/overlays';
import { IdentityVerificationHttpService } from '../identity-verification-http.service';
import { TrainUnverifiedComponent } from './train-unverified.component';

const people = ['甲', '乙'].map((passengerName, index) => ({
  passengerName,
  mobile: `1380000000${index}`,
  captcha: '999',
  mobileStatus: 'failed',
}));

async function open() {
  const overlays = new FakeOverlays();
  const queryMobileVerifyResult = vi.fn((): Observable<unknown> => of({ passengers: [people[1]] }));
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(overlays),
      { provide: IdentityVerificationHttpService, useValue: { queryMobileVerifyResult } },
    ],
  });
  const onVerified = vi.fn();
  const fixture = TestBed.createComponent(TrainUnverifiedComponent);
  fixture.componentRef.setInput('options', { unverifiedPassengers: people, passengers: [], onVerified });
  fixture.detectChanges();
  const passes = async (seconds: number) => {
    await vi.advanceTimersByTimeAsync(seconds * 1000);
    fixture.detectChanges();
  };
  const page: HTMLElement = fixture.nativeElement;
  const refresh = async () => {
    [...page.querySelectorAll('button')].find(button => button.textContent?.includes('刷新结果'))!.click();
    await passes(1);
  };
  return { page, passes, refresh, onVerified, queryMobileVerifyResult, overlays };
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('only passengers who have not sent their text message yet stay in the list', async () => {
  const { page, refresh, onVerified, overlays } = await open();
  expect(page.textContent).toContain('30分00秒');
  await refresh();
  expect(page.textContent).not.toContain('甲');
  expect(page.textContent).toContain('乙');
  expect(overlays.top('toast')?.options['message']).toBe('乙核验未通过');
  expect(onVerified).not.toHaveBeenCalled();
});

it('the order continues only once, even if the time runs out during a refresh', async () => {
  const { passes, refresh, onVerified, queryMobileVerifyResult } = await open();
  const answer = new Subject<unknown>();
  queryMobileVerifyResult.mockReturnValue(answer);
  await passes(1798);
  await refresh();
  await passes(5);
  answer.next({ passengers: [] });
  answer.complete();
  await passes(1);
  expect(queryMobileVerifyResult).toHaveBeenCalledOnce();
  expect(onVerified).toHaveBeenCalledOnce();
});
