import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { Subject } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ModalController } from '@app/core/feedback/overlay-controllers';
import { ToastService } from '@app/core/feedback/toast.service';
import { IdentityVerificationHttpService } from '../identity-verification-http.service';
import type { PassengerVerification } from '../rail-account-records';
import { TrainUnverifiedComponent } from './train-unverified.component';

const waiting = ['甲', '乙'].map((passengerName, index) => ({
  passengerName,
  mobile: `1380013800${index}`,
  captcha: '999',
}));

function open() {
  const answers: Subject<{ passengers: Partial<PassengerVerification>[] }>[] = [];
  const queryMobileVerifyResult = () => {
    const answer = new Subject<{ passengers: Partial<PassengerVerification>[] }>();
    answers.push(answer);
    return answer;
  };
  const window = { dismiss: vi.fn() };
  const toast = { showToast: vi.fn() };
  const onVerified = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: IonModalToken, useValue: window },
      { provide: ModalController, useValue: {} },
      { provide: ToastService, useValue: toast },
      { provide: LoadingService, useValue: { cover: (_: string, request$: unknown) => request$ } },
      { provide: IdentityVerificationHttpService, useValue: { queryMobileVerifyResult } },
    ],
  });
  const fixture = TestBed.createComponent(TrainUnverifiedComponent);
  fixture.componentRef.setInput('options', { unverifiedPassengers: waiting, passengers: [], onVerified });
  fixture.detectChanges();
  return { fixture, answers, window, toast, onVerified };
}

const textOf = (fixture: ComponentFixture<unknown>): string => {
  fixture.detectChanges();
  return (fixture.nativeElement as HTMLElement).textContent;
};
const refresh = (fixture: ComponentFixture<unknown>) =>
  [...(fixture.nativeElement as HTMLElement).querySelectorAll('button')].at(-1)!.click();

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

it('the codes run out while the phone is used for the messages, and the order is placed once', async () => {
  const { fixture, answers, window, onVerified } = open();
  expect(textOf(fixture)).toContain('30分00秒');
  // Timers stand still while another app is in front.
  vi.setSystemTime(Date.now() + 1_738_000);
  await vi.advanceTimersByTimeAsync(1000);
  expect(textOf(fixture)).toContain('01分01秒');

  refresh(fixture);
  await vi.advanceTimersByTimeAsync(70_000);
  expect(textOf(fixture)).toContain('00分01秒');
  expect(answers).toHaveLength(1);
  answers[0].next({ passengers: [{ mobileStatus: 'success' }] });
  await vi.advanceTimersByTimeAsync(1000);
  expect(window.dismiss).toHaveBeenCalledExactlyOnceWith({ verified: true });
  expect(onVerified).toHaveBeenCalledOnce();
});

it('whoever still has to send a message stays in the list', async () => {
  const { fixture, answers, window, toast } = open();
  refresh(fixture);
  answers[0].next({ passengers: [{ mobile: waiting[1].mobile, mobileStatus: 'failed' }] });
  await vi.advanceTimersByTimeAsync(1);
  expect(toast.showToast).toHaveBeenCalledWith('乙核验未通过');
  expect(textOf(fixture)).toContain('“乙”');
  expect(textOf(fixture)).not.toContain('“甲”');
  expect(window.dismiss).not.toHaveBeenCalled();
});
