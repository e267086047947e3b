/*
 * Runs PassengerRecognitionComponent against a stubbed gateway and fake timers to check when the
 * window closes by itself and when it waits for a click. Each test gives open a list of document
 * numbers, and the stub picks its response by that number. The tests then move the clock with run
 * and read the results from the last call of dismiss.
 */
import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { ModalController } from '@app/core/feedback/overlay-controllers';
import { NEVER, of, throwError } from 'rxjs';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { FlightBookingForGpHttpService } from '../flight-booking-for-gp-http.service';
import type { GpIdentityVerifyItem } from '../../shared/booking-records';
import { PassengerRecognitionComponent } from './passenger-recognition.component';

/**
 * Both errors must end as "Failure", whereas the http error in lost must end as "None".
 */
const refusals: Record<string, AppError> = {
  refused: new AppError(ErrorType.business, 1, '核验服务异常'),
  'refused with code 80': new AppError(ErrorType.system, 80, '核验服务异常'),
};
const lost = new AppError(ErrorType.http, 502, '网络异常');

function open(...statuses: string[]) {
  vi.useFakeTimers();
  const dismiss = vi.fn();
  // "silent" never responds, so only the component's own timeout ends it. "unknown" gets an empty
  // list, which the component turns into null. A number without a special case comes back as the
  // status, so "WaitVerify" yields WaitVerify.
  const recognition = vi.fn(([item]: GpIdentityVerifyItem[]) => {
    if (item.docNo === 'silent') return NEVER;
    const refusal = refusals[item.docNo ?? ''];
    if (refusal) return throwError(() => refusal);
    if (item.docNo === 'lost') return throwError(() => lost);
    return of(item.docNo === 'unknown' ? [] : [{ ...item, verifyStatus: item.docNo }]);
  });
  TestBed.configureTestingModule({
    providers: [
      { provide: FlightBookingForGpHttpService, useValue: { recognition } },
      { provide: IonModalToken, useValue: { dismiss } },
      { provide: ModalController, useValue: {} },
    ],
  });
  const fixture = TestBed.createComponent(PassengerRecognitionComponent);
  const people = statuses.map(docNo => ({ docNo, docType: 'IdCard', passengerName: docNo }));
  fixture.componentRef.setInput('passengers', people);
  fixture.detectChanges();
  const run = (ms: number) => {
    vi.advanceTimersByTime(ms);
    fixture.detectChanges();
  };
  return { page: fixture.nativeElement as HTMLElement, dismiss, run };
}
const statusesOf = (dismiss: ReturnType<typeof vi.fn>) =>
  dismiss.mock.lastCall?.[0].map((item: GpIdentityVerifyItem | null) => item?.verifyStatus);
afterEach(() => vi.useRealTimers());

it('closes by itself when all passengers have passed or wait for a manual check', () => {
  const { page, dismiss, run } = open('Success', 'WaitVerify', 'unknown');
  // The requests haven't started yet, so this click must have no effect.
  page.click();
  expect(dismiss).not.toHaveBeenCalled();
  // The third request starts between 3 and 4.5 seconds, so all answers are in by now. The next
  // second covers the delay before the window closes itself.
  run(4500);
  run(1000);
  expect(statusesOf(dismiss)).toEqual(['Success', 'WaitVerify', undefined]);
});

it.each([
  [['Success', 'refused'], '返回修改', ['Success', 'Failure']],
  [['Success', 'refused with code 80'], '返回修改', ['Success', 'Failure']],
  [['silent', 'lost', 'Success'], '我知道了', ['None', 'None', 'Success']],
])('stays open after the results %j until the user has read them', (people, button, answers) => {
  const { page, dismiss, run } = open(...people);
  // The silent request starts within 1.5 seconds and times out 30 seconds later, so 40 seconds are
  // enough for every row.
  run(40_000);
  expect(dismiss).not.toHaveBeenCalled();
  expect(page.textContent).toContain(button);
  page.click();
  expect(statusesOf(dismiss)).toEqual(answers);
});
