/*
 * Checks how a decision or cancellation goes from the confirmation alert through the HTTP call to
 * the toast and the refresh stream, and how the number on the approval tab follows the gateway's
 * answers. The real services run against mocked alert, toast, storage, policy and HTTP providers.
 * Tests play the user by calling the `okCallback` that the alert mock received. Most mocked
 * answers arrive synchronously, so results can be checked right after the call.
 */
import { TestBed } from '@angular/core/testing';
import { Subject, distinctUntilChanged, of, throwError } from 'rxjs';
import { AlertService, CustomAlertOptions } from '@app/core/feedback/alert.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { StorageService } from '@app/core/session/storage.service';
import { CorpPolicyService } from '@app/policy/corp-policy.service';
import { ApprovalAuditionService } from './approval-audition.service';
import { ApprovalHttpService } from './approval-http.service';
import { AuthorizationAuditionService } from './authorization-audition.service';
import { AuthorizeHttpService } from './authorize-http.service';
import type { ApprovalSheet, AuthorizeSheet } from './records';

describe('decisions on travel approvals and authorisations', () => {
  // Typed with the alert's options, so that tests can take `okCallback` and the texts out of
  // `lastCall` without casts.
  const alert = vi.fn<(options: CustomAlertOptions) => void>();
  const toast = vi.fn();
  // Each `next()` stands for a change of user or identity, which makes the service drop its count
  // and set the number back to 0.
  const sessionChange$ = new Subject<void>();
  // One object takes the place of both HTTP services, so it holds the methods of travel approvals
  // and of authorisations side by side.
  const http = {
    auditApproval: vi.fn(),
    cancelApproval: vi.fn(),
    createApprovalRequest: vi.fn(),
    auditAuthorizeSheet: vi.fn(),
    getApprovalAndAuthorizeToAuditNumber: vi.fn(),
  };

  // The policy of an organisation that uses travel approvals, but no authorisations any more. Earlier
  // authorisations may still wait for the user's decision.
  const policy = { isApprovalMenuAvailable: () => of(true), checkAuthorizeEnabled: () => of(false) };

  // The mocks are shared by all tests, so calls and return values left by the previous test must
  // go first. The services are created anew for each test, and with them the remembered total and
  // the decisions being sent.
  beforeEach(() => {
    vi.resetAllMocks();
    TestBed.configureTestingModule({
      providers: [
        { provide: AlertService, useValue: { showAlertWithCustomOptions: alert } },
        { provide: ToastService, useValue: { show: toast } },
        { provide: StorageService, useValue: { sessionChange$ } },
        { provide: ApprovalHttpService, useValue: http },
        { provide: AuthorizeHttpService, useValue: http },
        { provide: CorpPolicyService, useValue: policy },
      ],
    });
  });

  // Each row gives the method to call, the kind of sheet, the question in the alert, the toast
  // after success and the `auditPassed` value that must reach the gateway.
  it.each([
    ['agree', 'a travel approval', '确认同意该审批单吗？', '审批单已通过!', true],
    ['reject', 'a travel approval', '确认拒绝该审批单吗？', '审批单已拒绝!', false],
    ['agree', 'an authorisation', '确认通过该授权单吗？', '授权单已通过!', true],
    ['reject', 'an authorisation', '确认拒绝该授权单吗？', '授权单已拒绝!', false],
  ] as const)(
    '"%s" for %s asks first, sends the decision, shows the result and reloads the lists',
    (action, sheetType, question, done, auditPassed) => {
      // Both services offer the same `agree` and `reject` methods, so one test body covers them.
      // Only the mocked request differs.
      const [service, request] =
        sheetType === 'a travel approval'
          ? [TestBed.inject(ApprovalAuditionService), http.auditApproval]
          : [TestBed.inject(AuthorizationAuditionService), http.auditAuthorizeSheet];
      request.mockReturnValue(of(null));
      const refreshed: unknown[] = [];
      // Subscribed before the decision, because `of(null)` answers at once and the refresh comes
      // while `okCallback` is still running.
      service.watchRefresh().subscribe(id => refreshed.push(id));

      // Has the names of the travellers as a travel approval and as an authorisation.
      const sheet = { id: '7', employees: [{ name: '周予安' }], travellerName: '周予安' } as ApprovalSheet &
        AuthorizeSheet;
      service[action](sheet);
      const { subHeader, message, okCallback } = alert.mock.lastCall![0];
      // The empty list of calls proves that opening the alert sends nothing yet. The request goes
      // out only when the test confirms below.
      expect([subHeader, message, request.mock.calls]).toEqual(['周予安', question, []]);
      okCallback!({ opinion: '' });
      // `toMatchObject` compares just these two fields and leaves out the sheet's id, which is
      // also part of an approval's request.
      expect(request.mock.lastCall![0]).toMatchObject({ auditPassed, opinion: '' });
      expect([toast.mock.lastCall![0], refreshed]).toEqual([{ message: done }, ['7']]);
    },
  );

  // A response can end in two ways, and both must release the sheet. Otherwise it would count as
  // being decided for good after a refusal.
  it.each([
    ['accepted', (response: Subject<null>) => response.complete()],
    [
      'refused',
      (response: Subject<null>) => response.error(new AppError(ErrorType.business, 2103, '已处理')),
    ],
  ])('a decision counts as being sent until it is %s', (_name, arrive) => {
    // A subject that hasn't ended keeps the request open, so the state in between can be checked.
    // `of(null)` would be over before the first expectation.
    const response = new Subject<null>();
    http.auditApproval.mockReturnValue(response);
    const service = TestBed.inject(ApprovalAuditionService);
    service.sendAuditionRequest('7', true, '');
    // The state is kept for each sheet: while '7' is being sent, '8' stays free.
    expect([service.isDeciding('7'), service.isDeciding('8')]).toEqual([true, false]);
    arrive(response);
    expect(service.isDeciding('7')).toBe(false);
  });

  // A cancellation ends the approval process, so nothing may be sent before the user confirms. The
  // callback is called with `undefined` because `cancel` ignores its argument and takes the id
  // from the sheet.
  it('asks before a cancellation, and names the travellers', () => {
    http.cancelApproval.mockReturnValue(of(null));
    const sheet = { id: '7', employees: [{ name: '周予安' }] } as ApprovalSheet;
    TestBed.inject(ApprovalAuditionService).cancel(sheet);
    const { subHeader, okCallback } = alert.mock.lastCall![0];
    expect([subHeader, http.cancelApproval.mock.calls]).toEqual(['周予安', []]);
    okCallback!(undefined);
    expect(http.cancelApproval).toHaveBeenCalledExactlyOnceWith('7');
  });

  // The last column lists what the refresh stream emits. `[undefined]` is one reload without an
  // id, unlike a successful decision, which emits '7'. After a timeout the gateway may have
  // carried out the cancellation although no answer came, so the lists reload as well. An expired
  // session changes nothing, so `[]` expects no reload.
  it.each([
    ['is refused, since there already was a decision', ErrorType.business, 2103, [undefined]],
    ['is refused with code 80', ErrorType.system, 80, [undefined]],
    ['has lost its response', ErrorType.timeout, ErrorType.timeout, [undefined]],
    ['was not sent, since the session has expired', ErrorType.auth, 401, []],
  ])(
    'the approval lists reload if a cancellation may have had an effect: it %s',
    (_name, type, code, expected) => {
      http.cancelApproval.mockReturnValue(throwError(() => new AppError(type, code, '该单据已处理')));
      const service = TestBed.inject(ApprovalAuditionService);
      const refreshed: unknown[] = [];
      service.watchRefresh().subscribe(id => refreshed.push(id));
      service.sendCancelRequest('7');
      // The first part expects no toast in any of these cases, so the message for a successful
      // cancellation can't appear after a failure.
      expect([toast.mock.calls, refreshed]).toEqual([[], expected]);
    },
  );

  // A null answer isn't an error, so it doesn't reach `catchError`. The service replaces it with
  // zeros, and subscribers can read the fields without a check.
  it('the count is 0 if the gateway sends no numbers', () => {
    http.getApprovalAndAuthorizeToAuditNumber.mockReturnValue(of(null));
    const seen: number[] = [];
    TestBed.inject(ApprovalAuditionService)
      .getApprovalAndAuthorizeToAuditNumber()
      .subscribe(({ approvalToAuditNum }) => seen.push(approvalToAuditNum));
    expect(seen).toEqual([0]);
  });

  // The first request fails and gives 0. Since a total of 0 counts as not fetched, the second call
  // asks again and gets 2 and 1. The tab shows 2, because the policy has authorisations switched
  // off, while the remembered total is 3.
  it('counts the waiting requests that the approval tab shows, and again for the next identity', () => {
    http.getApprovalAndAuthorizeToAuditNumber
      .mockReturnValueOnce(throwError(() => new Error()))
      .mockReturnValue(of({ approvalToAuditNum: 2, authorizeToAuditNum: 1 }));
    const service = TestBed.inject(ApprovalAuditionService);
    const seen: number[] = [];
    service
      .watchTotalUnAuditNumber()
      .pipe(distinctUntilChanged())
      .subscribe(total => seen.push(total));
    service.watchTotalUnAuditNumber();
    // Sends no request, because the total is already known. That leaves three requests for four
    // calls.
    service.watchTotalUnAuditNumber();
    // The new identity sets the number to 0 and forgets the total, so the next call sends the
    // third request and `seen` ends with 0, 2.
    sessionChange$.next();
    service.watchTotalUnAuditNumber();
    expect(seen).toEqual([0, 2, 0, 2]);
    expect(http.getApprovalAndAuthorizeToAuditNumber).toHaveBeenCalledTimes(3);
  });
});
