/*
 * Tests how booking settings of the organisation and the employee are merged, which reasons are
 * demanded, and how the organisation's policy is loaded, kept and dropped. The pure functions are
 * called directly, while the services run against mocked HTTP services that answer synchronously
 * unless a test holds the answer back. In the tests of the approval settings, `getClusteredPolicy`
 * stands for the gateway and `sessionChange$` for a change of identity. There the order matters: a
 * test sets the next answer before it triggers the request that should receive it.
 */
import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NEVER, Subject, defer, firstValueFrom, of, throwError } from 'rxjs';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { StorageService } from '@app/core/session/storage.service';
import { CorpPolicyService } from './corp-policy.service';
import {
  CorpFlightPolicyService,
  CorpHotelPolicyService,
  CorpIntFlightPolicyService,
  CorpIntHotelPolicyService,
  CorpProductPolicyService,
  CorpTrainPolicyService,
} from './corp-product-policy.service';
import { PolicyDisplayHttpService } from './policy-display-http.service';
import { PolicyExecuteCheckHttpService } from './policy-execute-check-http.service';
import { PolicyExecuteQueryHttpService } from './policy-execute-query-http.service';
import { mixPolicy, reasonsInForce, withInsuranceFlags } from './policy-implement';
import type { ClusteredTravelPolicy, InsuranceMode, OverrunReasonOptions } from './records';

describe('merged booking configuration', () => {
  // Everything is switched on here, so a false in a row that uses this object comes from the
  // employee's settings or from what the row overrides.
  const all = {
    approvalEnabled: true,
    approvalRequired: true,
    projectEnabled: true,
    projectRequired: true,
    creditEnabled: true,
  };
  // The four expected flags are `approvalEnabled`, `approvalRequired`, `projectRequired` and
  // `creditEnableMixed`. Credit needs the consent of both sides: the second row has it from the
  // organisation only and the last row from the employee only, and both expect false.
  it.each([
    [
      'approval, project and credit apply if the organisation has switched them on',
      all,
      { creditEnabled: true },
      [true, true, true, true],
    ],
    [
      'an employee in the green channel needs a project but no travel approval',
      all,
      { wasGreenChannel: true },
      [false, false, true, false],
    ],
    [
      'approval and project do not apply if the organisation has switched them off',
      { ...all, approvalEnabled: false, projectEnabled: false },
      {},
      [false, false, false, false],
    ],
    [
      'an employee cannot pay on credit if the organisation has switched it off',
      { creditEnabled: false },
      { creditEnabled: true },
      [false, false, false, false],
    ],
  ])('%s', (_, setting, employee, expected) => {
    const mixed = mixPolicy({ ...setting, approvalPolicyType: 'FillApprovalNoOnly' }, employee);
    const { approvalEnabled, approvalRequired, projectRequired, creditEnableMixed } = mixed;
    expect([approvalEnabled, approvalRequired, projectRequired, creditEnableMixed]).toEqual(expected);
    // This follows from the policy type alone, so it holds even in the rows where approval is
    // switched off.
    expect(mixed.inputApprovalNoEnabled).toBe(true);
  });

  // At most one flag is true for a mode. An absent mode gives the same result as "Disabled".
  it.each<[InsuranceMode | undefined, boolean[]]>([
    ['Optional', [true, false, false]],
    ['Required', [false, true, false]],
    ['Free', [false, false, true]],
    ['Disabled', [false, false, false]],
    [undefined, [false, false, false]],
  ])('sets the flags for insurance mode %s', (insuranceMode, expected) => {
    const { insurancePolicy } = withInsuranceFlags({
      insurancePolicy: { currentInsuranceDetail: { insuranceMode } },
    });
    const { buyVoluntarily, buyCompulsively, useFreeInsurance } = insurancePolicy;
    expect([buyVoluntarily, buyCompulsively, useFreeInsurance]).toEqual(expected);
    // Without an insurance policy the result still contains an object, so callers can read the
    // flags without a check for undefined.
    expect(withInsuranceFlags({}).insurancePolicy).toEqual({});
  });
});

// A list counts if it is enabled, has items or supports typed reasons; any one of these is enough.
// The fourth row has no `enabled` at all and still requires a reason, because it lists one.
it.each<[OverrunReasonOptions | undefined, boolean]>([
  [undefined, false],
  [{ enabled: false, optionItems: [], supportItemOthers: false }, false],
  [{ enabled: true, optionItems: [] }, true],
  [{ optionItems: ['客户要求同行'] }, true],
  [{ optionItems: [], supportItemOthers: true }, true],
])('the list of reasons %o requires a reason: %s', (list, isRequired) => {
  // `reasonsInForce` returns the list or nothing, so the test only looks at whether the result is
  // truthy.
  expect(!!reasonsInForce(list)).toBe(isRequired);
});

describe('approval settings of the organisation', () => {
  const getClusteredPolicy = vi.fn();
  const sessionChange$ = new Subject<void>();
  beforeEach(() => {
    // A request that a test hasn't prepared stays pending with `NEVER`, so it can't deliver a
    // policy too early. The reset also sets the number of calls back to zero, on which a later
    // test relies.
    getClusteredPolicy.mockReset().mockReturnValue(NEVER);
    TestBed.configureTestingModule({
      providers: [
        { provide: PolicyDisplayHttpService, useValue: { getClusteredPolicy } },
        { provide: StorageService, useValue: { sessionChange$ } },
      ],
    });
  });

  // The expected answers have the order of the four calls in the test body. In the second row,
  // `relatedBizTypes` is empty, which means all products, so hotels need approval; in the first
  // row it names only flights, so they don't. The tab appears if either the approval menu or the
  // authorisation applies: the second row gets it from the authorisation alone.
  it.each<[string, ClusteredTravelPolicy | null, boolean[]]>([
    [
      'the organisation approves flights in this app: the approval tab is shown, hotels need no approval',
      {
        approvalPolicy: {
          approvalEnabled: true,
          approvalPolicyType: 'UseSysApproval',
          relatedBizTypes: ['Flight'],
        },
      },
      [true, false, true, false],
    ],
    [
      'the organisation approves in its own system, and authorises here: the approval tab is shown',
      {
        approvalPolicy: {
          approvalEnabled: true,
          approvalPolicyType: 'UseCustomerApproval',
          relatedBizTypes: [],
        },
        authorizePolicy: { authorizeEnabled: true, overrunPolicyOption: 'Forbidden' },
      },
      [false, true, true, true],
    ],
    [
      'a policy that only warns shows no approval tab',
      { authorizePolicy: { authorizeEnabled: true, overrunPolicyOption: 'WarningOnly' } },
      [false, false, false, false],
    ],
    ['an organisation without a policy has no approval tab', null, [false, false, false, false]],
  ])('%s', (_, policy, expected) => {
    const service = TestBed.inject(CorpPolicyService);
    const seen: boolean[] = [];
    // All four checks subscribe before there is a policy, as a page does that opens early. Each
    // one overwrites its own place in `seen`, so only its latest answer is compared.
    [
      service.isApprovalMenuAvailable(),
      service.checkAuthorizeEnabled(),
      service.checkApprovalTabAvailable(),
      service.checkApprovalEnabled(['Hotel']),
    ].forEach((answer$, index) => answer$.subscribe(answer => (seen[index] = answer)));
    // From here on a request is answered at once, so the refresh has updated `seen` by the time it
    // returns.
    getClusteredPolicy.mockReturnValue(of(policy));
    service.refreshCorpPolicy();
    expect(seen).toEqual(expected);
  });

  it.each([
    ['a lost connection', ErrorType.http],
    ['an error of the gateway', ErrorType.system],
  ])('loads the travel policy again after %s, and does not block the pages meanwhile', (_case, type) => {
    // The timers must be replaced before the service can schedule its retry, or the test would
    // have to wait for real seconds.
    vi.useFakeTimers();
    const service = TestBed.inject(CorpPolicyService);
    const seen: boolean[] = [];
    const hasTab: boolean[] = [];
    service.checkApprovalTabAvailable().subscribe(answer => hasTab.push(answer));
    const lost = new AppError(type, ErrorCode.unknown, '');
    const approvalPolicy = { approvalEnabled: true, approvalPolicyType: 'UseSysApproval' };
    const answers = [throwError(() => lost), of({ approvalPolicy })];
    // `defer` takes the next answer at each subscription: the first attempt fails and the second
    // gets the policy. This works whether the service calls the endpoint again or subscribes again
    // to the same observable.
    getClusteredPolicy.mockReturnValue(defer(() => answers.shift()!));
    service.checkApprovalEnabled(['Flight']).subscribe(answer => seen.push(answer));
    // During the loss, the approval check answers false so that a page can go on, but the check
    // for the tab stays silent rather than claim that there is none.
    expect([seen, hasTab, service.isLost()]).toEqual([[false], [], true]);
    // Nothing but time passes here, so the second request has to come from the service itself.
    vi.advanceTimersByTime(5000);
    // The same subscription now gets the corrected answer after its provisional false. The policy
    // names no products, so it covers flights.
    expect([seen, hasTab, service.isLost()]).toEqual([[false, true], [true], false]);
    vi.useRealTimers();
  });

  it('a refused policy request says nothing about the approval tab', () => {
    const service = TestBed.inject(CorpPolicyService);
    const hasTab: boolean[] = [];
    service.knownApprovalTab().subscribe(answer => hasTab.push(answer));
    // A business error is an answer of the gateway, unlike the lost connection in the test above.
    getClusteredPolicy.mockReturnValue(throwError(() => new AppError(ErrorType.business, 3, '')));
    service.refreshCorpPolicy();
    expect(hasTab).toEqual([]);
    getClusteredPolicy.mockReturnValue(of(null));
    service.refreshCorpPolicy();
    // A null policy is a definite answer: the organisation has none, hence no tab. The refused
    // request before it left the question open.
    expect(hasTab).toEqual([false]);
  });

  it('requests a lost policy at once when a page needs it again', () => {
    const service = TestBed.inject(CorpPolicyService);
    // The first request is lost, which leaves the service without a policy when the checks below
    // start.
    getClusteredPolicy.mockReturnValue(throwError(() => new AppError(ErrorType.http, ErrorCode.unknown, '')));
    service.refreshCorpPolicy();
    const late = new Subject<ClusteredTravelPolicy>();
    getClusteredPolicy.mockReturnValue(late);
    const seen: boolean[] = [];
    const check = () => service.checkApprovalEnabled().subscribe(answer => seen.push(answer));
    check();
    check();
    // The two calls are the failed refresh and one new request that both checks share. Neither
    // check gets a provisional false this time: they wait for the pending response.
    expect([seen, getClusteredPolicy.mock.calls.length]).toEqual([[], 2]);
    late.next({ approvalPolicy: { approvalEnabled: true } });
    expect(seen).toEqual([true, true]);
  });

  it('keeps the policy after a failed refresh, but not for the next identity', () => {
    const service = TestBed.inject(CorpPolicyService);
    const current = () => {
      let policy: unknown;
      // Subscribes and unsubscribes at once, so it reads only what the observable delivers
      // synchronously. `policy` stays undefined if that is nothing.
      service.fullTravelPolicy$.subscribe(value => (policy = value)).unsubscribe();
      return policy;
    };
    const first = {};
    getClusteredPolicy.mockReturnValue(of(first));
    service.refreshCorpPolicy();
    getClusteredPolicy.mockReturnValue(throwError(() => new Error()));
    service.refreshCorpPolicy();
    // `toBe` compares identity: the very object of the first response must survive the failed
    // refresh.
    expect(current()).toBe(first);
    const late = new Subject<unknown>();
    getClusteredPolicy.mockReturnValue(late);
    service.refreshCorpPolicy();
    // The identity changes while a request is under way. The response that follows belongs to the
    // previous identity and must not be stored, and the policy kept so far must go as well.
    sessionChange$.next();
    late.next(first);
    expect(current()).toBeUndefined();
  });
});

it.each<Type<CorpProductPolicyService>>([
  CorpFlightPolicyService,
  CorpHotelPolicyService,
  CorpTrainPolicyService,
  CorpIntFlightPolicyService,
  CorpIntHotelPolicyService,
])('an employee without settings of their own gets those of the organisation: $name', async type => {
  // Only the organisation has settings. `approvalRequired` must therefore come from here, while
  // `canBookingForOthers` is in neither response and has to default to false.
  const getCorpBookingSetting = () => of({ approvalEnabled: true, approvalRequired: true });
  const getEmployeeBookingConfig = () => of(null);
  TestBed.configureTestingModule({
    providers: [
      {
        provide: PolicyExecuteQueryHttpService,
        useValue: { getCorpBookingSetting, getEmployeeBookingConfig },
      },
    ],
  });
  const policy: unknown = await firstValueFrom(TestBed.inject(type).getPolicyImplementMixed());
  expect(policy).toMatchObject({ approvalRequired: true, canBookingForOthers: false });
});

it('a business flight can be booked if the policy check returns no list', async () => {
  // The gateway can answer null instead of an empty list.
  const batchCheckDomesticFlightTraveller = () => of(null);
  TestBed.configureTestingModule({
    providers: [{ provide: PolicyExecuteCheckHttpService, useValue: { batchCheckDomesticFlightTraveller } }],
  });
  const checks$ = TestBed.inject(CorpFlightPolicyService).overrunAsyncValidator({
    passengers: [],
    routes: [],
    travelType: 'OnBusiness',
  });
  // An empty list means that no traveller violates the policy. Callers get an array in either case
  // and can iterate over it.
  expect(await firstValueFrom(checks$)).toEqual([]);
});
