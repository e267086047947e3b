import { TestBed } from '@angular/core/testing';
import { AlertService, type CustomAlertOptions } from '@app/core/feedback/alert.service';
import { TrainTurnManualService } from './train-turn-manual.service';

function ask() {
  let window: CustomAlertOptions = {};
  const alert = { showAlertWithCustomOptions: (options: CustomAlertOptions) => (window = options) };
  TestBed.configureTestingModule({ providers: [{ provide: AlertService, useValue: alert }] });
  const service = TestBed.inject(TrainTurnManualService);
  const emitted: unknown[] = [];
  service.showModal('<b>甲</b>未核验\n').subscribe({
    next: answer => emitted.push(answer.turnToManualBooking),
    complete: () => emitted.push('end'),
  });
  return { service, window, emitted };
}

it.each([
  ['yes is emitted and kept', 'okCallback', [true, 'end'], true],
  ['no is emitted and kept', 'noCallback', [false, 'end'], false],
  ['closing the alert without an answer changes nothing', undefined, ['end'], true],
] as const)('the question about a booking by agents: %s', (_name, button, expected, flag) => {
  const { service, window, emitted } = ask();
  service.updateTurnToManualBooking(true);
  if (button) void window[button]?.({});
  window.closed?.();
  expect(emitted).toEqual(expected);
  expect(service.turnToManualBooking).toBe(flag);
});

it('the reason from the railways is escaped', () => {
  expect(ask().window.message).toBe('&lt;b&gt;甲&lt;/b&gt;未核验<br/>；是否发起澄岚客服进行代订火车票？');
});
