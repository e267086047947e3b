/*
 * Tests how EmployeeLoginInfoService loads the travel approval in use and derives the travellers
 * from it. The services around it are stubs: each test sets answer, and sometimes the policy
 * variables, and then asks through travellers(). The number of calls to query shows when the
 * service uses its cache and when it asks again.
 */
import { TestBed } from '@angular/core/testing';
import { NEVER, Observable, Subject, defer, firstValueFrom, of, throwError } from 'rxjs';
import { EmployeeLoginHttpService } from '@app/auth/employee-login-http.service';
import type { BizType } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { AuthService } from '@app/core/session/auth.service';
import { StorageService } from '@app/core/session/storage.service';
import { EmployeeManageHttpService } from '@app/people/colleagues/employee-manage-http.service';
import { CorpPolicyService } from '@app/policy/corp-policy.service';
import { EmployeeLoginInfoService } from './employee-login-info.service';

/**
 * Makes one route for each product, so an empty product list means a travel approval without
 * trips. Without the last argument, travellers is undefined, which differs from an empty list.
 */
const sheet = (approvalNo: string, products: string[], travellers?: string[]) => ({
  approval: {
    approvalNo,
    routes: products.map(product => ({ allowedProductTypes: [product] })),
    travellers: travellers?.map(employeeId => ({ employeeId })),
  },
});
const failure = (type: ErrorType, code: number) => throwError(() => new AppError(type, code, ''));

let answer: Observable<unknown>;
let productsWithApproval: readonly BizType[];
let isPolicyLost: boolean;
const query = vi.fn(() => answer);
/**
 * defer runs query on each subscription, so the mock counts requests actually made and picks up
 * the answer set at that moment.
 */
const queryEmployeeLoginInfo = () => defer(query);
const sessionChange$ = new Subject<void>();
const showAlertWithSingleButton = vi.fn();
let service: EmployeeLoginInfoService;

/**
 * Returns the ids of the travellers in the travel approval for this product, or null if there is no travel
 * approval for it.
 */
async function travellers(bizType?: BizType): Promise<string[] | null> {
  const info = await firstValueFrom(service.getInfo(bizType));
  const people = await firstValueFrom(service.getEmployeeListInApprovalSheet(info));
  // Without a travel approval, info is null and is returned as such, which keeps "no approval"
  // apart from an empty list of people.
  return info && people.map(({ id }) => id);
}

beforeEach(() => {
  vi.clearAllMocks();
  productsWithApproval = ['Flight', 'Hotel', 'Train'];
  isPolicyLost = false;
  // Echoes the requested ids. The first document has no number, so a test can tell that the
  // service goes on to the passport.
  const getEmployeeListForTravelInfo = (ids: string[]) =>
    of(ids.map(id => ({ id, employeeDocs: [{ docType: 'Other' }, { docType: 'Passport', docNo: 'E1' }] })));
  // Reads the variable at the time of the call, so a test can still change it after the service
  // exists.
  const checkApprovalEnabled = ([product]: BizType[]) => of(productsWithApproval.includes(product));
  TestBed.configureTestingModule({
    providers: [
      { provide: EmployeeLoginHttpService, useValue: { queryEmployeeLoginInfo } },
      { provide: EmployeeManageHttpService, useValue: { getEmployeeListForTravelInfo } },
      { provide: CorpPolicyService, useValue: { checkApprovalEnabled, isLost: () => isPolicyLost } },
      { provide: AlertService, useValue: { showAlertWithSingleButton } },
      { provide: AuthService, useValue: { loginUserInfo: of({ id: 'user' }) } },
      { provide: StorageService, useValue: { sessionChange$ } },
    ],
  });
  // TestBed builds a new service for each test, so no cached travel approval carries over.
  service = TestBed.inject(EmployeeLoginInfoService);
});

it.each<[string, object, BizType | undefined, string[] | null]>([
  ['lists two travellers returns both', sheet('1', ['Hotel', 'Flight'], ['a', 'b']), 'Flight', ['a', 'b']],
  ['lists no travellers returns the signed-in user', sheet('1', ['Flight']), 'Flight', ['user']],
  [
    'has an empty list of travellers returns the signed-in user',
    sheet('1', ['Flight'], []),
    'Flight',
    ['user'],
  ],
  ['is for another product returns no travellers', sheet('1', ['Hotel'], ['a']), 'Flight', null],
  ['has no number returns no travellers', sheet('', ['Flight'], ['a']), 'Flight', null],
  [
    'is for a product that needs no approval returns no travellers',
    sheet('1', ['IntFlight'], ['a']),
    'IntFlight',
    null,
  ],
  [
    'is for another product returns its traveller if the request names no product',
    sheet('1', ['IntFlight'], ['a']),
    undefined,
    ['a'],
  ],
  ['has no trips returns no travellers', sheet('1', [], ['a']), undefined, null],
  ['is missing returns no travellers', {}, undefined, null],
])('a travel approval that %s', async (_case, info, bizType, expected) => {
  answer = of(info);
  expect(await travellers(bizType)).toEqual(expected);
});

it('the travel approval is loaded once for all pages, until the user changes', async () => {
  // Stays open until next is called, so both pages ask while the first request is still running
  // and must share it.
  const late = new Subject<unknown>();
  answer = late;
  const both = Promise.all([travellers('Flight'), travellers('Hotel')]);
  late.next(sheet('1', ['Flight'], ['a']));
  late.complete();
  expect(await both).toEqual([['a'], null]);
  expect(await travellers('Flight')).toEqual(['a']);
  expect(query).toHaveBeenCalledTimes(1);

  sessionChange$.next();
  // This request never answers by itself. The waiting page can only get its null through the
  // session change that follows.
  answer = NEVER;
  const former = travellers('Flight');
  sessionChange$.next();
  expect(await former).toBeNull();
  answer = of(sheet('2', ['Flight'], ['b']));
  expect(await travellers('Flight')).toEqual(['b']);
});

it('a business error is shown once and means that there is no travel approval', async () => {
  vi.useFakeTimers();
  answer = failure(ErrorType.business, 1);
  // Two pages ask in turn. The second gets the remembered result, so there is one request and one
  // message.
  expect(await travellers('Flight')).toBeNull();
  expect(await travellers('Flight')).toBeNull();
  // Moves the fake clock forward so that a delayed message has appeared before it is counted.
  vi.advanceTimersByTime(1500);
  expect(showAlertWithSingleButton).toHaveBeenCalledOnce();
  expect(query).toHaveBeenCalledTimes(1);
  vi.useRealTimers();
});

it('a refusal with code 80 means that there is no travel approval', async () => {
  answer = failure(ErrorType.system, 80);
  expect(await travellers('Flight')).toBeNull();
});

// Unlike a business error, a failed connection says nothing about the travel approval, so it must
// not be remembered as "none".
it('a connection error is passed on, and the next page repeats the request', async () => {
  answer = failure(ErrorType.http, 900);
  await expect(travellers('Flight')).rejects.toThrow();
  answer = of(sheet('1', ['Flight'], ['a']));
  expect(await travellers('Flight')).toEqual(['a']);
});

// Without a policy the service cannot tell whether the product needs the approval. An empty answer
// is still null, but an existing approval must raise an error. Once the policy is back and Flight
// needs no approval, the result is null.
it('while the policy is missing, a travel approval is neither used nor ignored', async () => {
  isPolicyLost = true;
  productsWithApproval = [];
  answer = of({});
  expect(await travellers('Flight')).toBeNull();
  // Without this, the empty answer from before would be used again and the next one never
  // requested.
  service.clearCacheInfo();
  answer = of(sheet('1', ['Flight'], ['a']));
  await expect(travellers('Flight')).rejects.toThrow();
  isPolicyLost = false;
  expect(await travellers('Flight')).toBeNull();
});

it('returns at most as many travellers as requested, each with a document', async () => {
  const ids = Array.from({ length: 150 }, (_, index) => String(index));
  const info = sheet('1', ['Flight'], ids) as never;
  // Of 150 travellers, 149 remain after leaving out '0', and the default limit cuts them to 100.
  expect(service.getAvailableEmployeeIds(info, ['0'])).toHaveLength(100);
  // The given id is skipped before the limit of 2 applies, so the result is '1' and '2', not just
  // '1'.
  expect(service.getAvailableEmployeeIds(info, ['0'], 2)).toEqual(['1', '2']);
  const [traveller] = await firstValueFrom(service.getEmployeeListInApprovalSheet(info));
  // The sheet has only a number, which is expected as approvalId as well.
  const expected = { employeeId: '0', approvalNo: '1', approvalId: '1', docNo: 'E1', docType: 'Passport' };
  expect(traveller).toMatchObject(expected);
});
