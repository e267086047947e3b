/*
 * Tests how `FlightPayService` settles the pay mode of an existing order. The table combines the
 * trip type, the booked mode, the employee's current settings and a paying unit; the last test
 * covers a failed request. Employee records and the service number come from stubs, and fake
 * overlays record the alert.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of, throwError } from 'rxjs';
import { EmployeeHttpService } from '@app/auth/employee-http.service';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import type { FlightOrderDetail } from '../shared/order-records';
import { FlightPayService } from './flight-pay.service';

/**
 * The settings differ only in the business types on credit. The service asks for 'Flight', so
 * `open` leads to CorpCredit and `closed` to Personally.
 */
const open = { corpPayMode: 'CorpCredit', creditBizTypes: ['Flight'] };
const closed = { corpPayMode: 'CorpCredit', creditBizTypes: ['IntFlight'] };

// An expected undefined means that nothing is emitted. The first two rows show that the booked
// mode is ignored for a business trip; the last shows that a private trip keeps it, whatever the
// settings and the unit.
it.each([
  ['OnBusiness', 'Personally', open, undefined, 'CorpCredit'],
  ['OnBusiness', 'CorpCredit', closed, undefined, 'Personally'],
  ['OnBusiness', 'CorpCredit', closed, '4403002', undefined],
  ['OnBusiness', 'CorpCredit', open, '4403002', 'CorpCredit'],
  ['OnPrivate', 'CorpCredit', closed, '4403002', 'CorpCredit'],
])(
  'an %s order, booked as %s, with the settings %o and the unit %s, is paid as %s',
  async (travelType, payMode, corpConfig, unit, expected) => {
    const overlays = new FakeOverlays();
    const getEmployeeInfo = vi.fn(() => of({ corpConfig }));
    TestBed.configureTestingModule({
      providers: [
        provideOverlays(overlays),
        { provide: EmployeeHttpService, useValue: { getEmployeeInfo } },
        { provide: CommonInfoService, useValue: { getServiceNumber: () => of('400-1') } },
      ],
    });
    // The unit belongs to the second passenger, so looking at the first one alone would not be
    // enough.
    const order = { travelType, payMode, passengers: [{}, { budgetUnitCode: unit }] };
    // Collected with `subscribe` because `firstValueFrom` would reject when the observable
    // completes empty. The stubs answer synchronously, so `mode` can be checked right away.
    let mode: string | undefined;
    TestBed.inject(FlightPayService)
      .getCurrentPayMode(order as unknown as FlightOrderDetail)
      .subscribe(found => (mode = found));
    expect(mode).toBe(expected);
    // A private trip must not load the employee's record at all.
    expect(getEmployeeInfo).toHaveBeenCalledTimes(travelType === 'OnBusiness' ? 1 : 0);
    // Only the row that emits nothing goes on to the alert, which may appear a little later and is
    // therefore waited for.
    if (expected) return;
    await vi.waitFor(() =>
      expect(overlays.top('alert')?.options['message']).toContain('请联系客服[400-1]支付'),
    );
  },
);

it('shows the error when the gateway refuses to return the pay mode', async () => {
  const showMessage = vi.spyOn(BusinessErrorHandler, 'handleError').mockReturnValue();
  const refusal = new AppError(ErrorType.business, 3, '员工已停用');
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(new FakeOverlays()),
      { provide: EmployeeHttpService, useValue: { getEmployeeInfo: () => throwError(() => refusal) } },
      { provide: CommonInfoService, useValue: {} },
    ],
  });
  // The trip has to be on business, or the employee's record would not be requested and nothing
  // could fail.
  const order = { travelType: 'OnBusiness', passengers: [] } as unknown as FlightOrderDetail;
  const mode$ = TestBed.inject(FlightPayService).getCurrentPayMode(order);
  // The error is shown and also passed on, so a caller still learns that there is no pay mode.
  await expect(firstValueFrom(mode$)).rejects.toBe(refusal);
  expect(showMessage.mock.lastCall?.[0]).toBe(refusal);
});
