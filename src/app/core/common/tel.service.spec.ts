/*
 * Runs `TelService` on fake timers with a mocked alert, dialler and number source, so a test
 * decides when the service number arrives and how much time passes. Taps go through
 * `showTelWindow`, which throttles them and waits for a number; the last two tests call
 * `showWindow` and `callNumber` directly and skip that path.
 */
import { TestBed } from '@angular/core/testing';
import { NEVER, ReplaySubject, of } from 'rxjs';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { Dialler } from '@app/core/device/dialler';
import { AlertService, CustomAlertOptions } from '@app/core/feedback/alert.service';
import { TelService } from './tel.service';

describe('calls to customer service', () => {
  const alert = vi.fn<(options: CustomAlertOptions) => void>();
  const callNumber = vi.fn(async (_number: string) => undefined);
  let number$: ReplaySubject<string>;
  beforeEach(() => {
    // A replaying subject hands over its number even if the test emits it before the tap
    // subscribes.
    number$ = new ReplaySubject(1);
    // The clock must be fake before a test injects `TelService`, because its throttle and timeout
    // run on timers.
    vi.useFakeTimers();
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [
        { provide: AlertService, useValue: { showAlertWithCustomOptions: alert } },
        { provide: Dialler, useValue: { callNumber } },
        {
          provide: CommonInfoService,
          useValue: { getServiceNumber: (useDefault?: boolean) => (useDefault ? of('0') : number$) },
        },
      ],
    });
  });
  afterEach(() => vi.useRealTimers());

  it('a double tap offers the service number once, with the message as plain text', () => {
    const tel = TestBed.inject(TelService);
    number$.next('400');
    tel.showTelWindow('<b>支付失败</b>');
    tel.showTelWindow();
    // The second tap falls within the 500 ms throttle and is dropped, so one message remains, with
    // its tags escaped.
    expect(alert.mock.calls.map(([options]) => options.message)).toEqual([
      '<p>&lt;b&gt;支付失败&lt;/b&gt;，请联系客服: <span class="mvr-nowrap">400</span></p>',
    ]);
    // Ends the throttle window; otherwise the next tap would be ignored too.
    vi.advanceTimersByTime(500);
    tel.showTelWindow();
    expect(alert.mock.lastCall![0].message).toBe('咨询客服');
    alert.mock.lastCall![0].okCallback!({});
    expect(callNumber.mock.lastCall![0]).toBe('400');
  });

  it('an early tap waits up to two seconds for the service number', () => {
    const tel = TestBed.inject(TelService);
    tel.showTelWindow('a');
    number$.next('400');
    expect(alert.mock.lastCall![0].message).toContain('400');
    // The stub reads `number$` at each call, so the next tap gets a source that never emits and
    // falls back to '0' after 2000 ms.
    number$ = new ReplaySubject(1);
    vi.advanceTimersByTime(500);
    tel.showTelWindow('b');
    vi.advanceTimersByTime(2000);
    expect(alert.mock.lastCall![0].message).toMatch(/b.*>0</);
  });

  it('the window says 请联系客服 once, even if the message contains it', () => {
    TestBed.inject(TelService).showWindow('400', '该产品仅支持人工预订，请联系客服');
    expect(alert.mock.lastCall![0].message?.match(/请联系客服/g)).toHaveLength(1);
  });

  it('a call that the phone refuses offers to open the settings', async () => {
    callNumber.mockRejectedValueOnce(NEVER as never);
    TestBed.inject(TelService).callNumber('1');
    // Advancing by 0 ms asynchronously lets the rejected promise reach its handler before the
    // check.
    await vi.advanceTimersByTimeAsync(0);
    expect(alert.mock.lastCall![0]).toMatchObject({ title: '拨打电话失败', okText: '检查设置' });
  });
});
