import { TestBed } from '@angular/core/testing';
import { Observable, Subject, firstValueFrom, of, throwError } from 'rxjs';
import { EmployeeLoginHttpService } from '@app/auth/employee-login-http.service';
import type { BizType } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { StorageService } from '@app/core/session/storage.service';
import { EmployeeManageHttpService } from '@app/people/colleagues/employee-manage-http.service';
import { CorpPolicyService } from '@app/policy/corp-policy.service';
import { EmployeeLoginInfoService } from './employee-login-info.service';

const sheet = (approvalNo: string, ...products: string[]) => ({
  approval: { approvalNo, routes: products.map(product => ({ allowedProductTypes: [product] })) },
});

let answer: () => Observable<unknown>;
let isEnabled: boolean;
const query = vi.fn(() => answer());
const sessionChange$ = new Subject<void>();
const showAlertWithSingleButton = vi.fn();
let service: EmployeeLoginInfoService;
const ask = (bizType?: BizType, refresh?: boolean) => firstValueFrom(service.getInfo(bizType, refresh));

beforeEach(() => {
  vi.clearAllMocks();
  isEnabled = true;
  const employee = { id: 'a', employeeDocs: [{ docType: 'Other' }, { docType: 'Passport', docNo: 'E1' }] };
  TestBed.configureTestingModule({
    providers: [
      { provide: EmployeeLoginHttpService, useValue: { queryEmployeeLoginInfo: query } },
      {
        provide: EmployeeManageHttpService,
        useValue: { getEmployeeListForTravelInfo: () => of([employee]) },
      },
      { provide: CorpPolicyService, useValue: { checkApprovalEnabled: () => of(isEnabled) } },
      { provide: AlertService, useValue: { showAlertWithSingleButton } },
      { provide: StorageService, useValue: { sessionChange$ } },
    ],
  });
  service = TestBed.inject(EmployeeLoginInfoService);
});

it.each([
  [sheet('1', 'Hotel', 'Flight'), 'Flight', true, true],
  [sheet('1', 'Hotel'), 'Flight', true, false],
  [sheet('1', 'Flight'), 'Flight', false, false],
  [sheet('', 'Flight'), 'Flight', true, false],
  [sheet('1', 'Hotel'), undefined, false, true],
  [sheet('1'), undefined, true, false],
  [{}, undefined, true, false],
] as const)('the sheet %j serves %s with approval %s: %s', async (info, bizType, enabled, isUsable) => {
  answer = () => of(info);
  isEnabled = enabled;
  expect(await ask(bizType)).toEqual(isUsable ? info : null);
});

it('asks again after a lost connection', async () => {
  answer = () => throwError(() => new AppError(ErrorType.http, 900, ''));
  expect(await ask()).toBeNull();
  answer = () => of(sheet('1', 'Flight'));
  expect(await ask()).toEqual(sheet('1', 'Flight'));
});

it('asks once, and after a refusal not again until somebody else signs in', async () => {
  vi.useFakeTimers();
  answer = () => of(sheet('1', 'Flight'));
  await ask();
  await ask();
  expect(query).toHaveBeenCalledTimes(1);

  answer = () => throwError(() => new AppError(ErrorType.business, 1, ''));
  expect(await ask(undefined, true)).toBeNull();
  expect(await ask(undefined, true)).toEqual(sheet('1', 'Flight'));
  expect(query).toHaveBeenCalledTimes(2);
  vi.advanceTimersByTime(1500);
  expect(showAlertWithSingleButton).toHaveBeenCalledOnce();

  sessionChange$.next();
  answer = () => of(sheet('2', 'Flight'));
  expect(await ask()).toEqual(sheet('2', 'Flight'));
  vi.useRealTimers();
});

it('offers the travellers of the sheet, at most as many as asked for', async () => {
  const travellers = Array.from({ length: 150 }, (_, index) => ({ employeeId: String(index) }));
  const info = { approval: { ...sheet('1', 'Flight').approval, travellers } } as never;
  expect(service.getAvailableEmployeeIds(info, ['0'])).toHaveLength(100);
  expect(service.getAvailableEmployeeIds(info, ['0'], 2)).toEqual(['1', '2']);
  const [traveller] = await firstValueFrom(service.getEmployeeListInApprovalSheet(info));
  const expected = { employeeId: 'a', approvalNo: '1', approvalId: '1', docNo: 'E1', docType: 'Passport' };
  expect(traveller).toMatchObject(expected);
  expect(await firstValueFrom(service.getEmployeeListInApprovalSheet(null))).toEqual([]);
});
