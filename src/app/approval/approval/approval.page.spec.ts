/*
 * Renders the approval page with stubbed services and checks what a change of session resets. The
 * test first moves away from the defaults, to manage mode and the last list. It then emits the
 * session change and a new policy, and expects the default choice again with a single request for
 * its first page.
 */
import { TestBed } from '@angular/core/testing';
import { NEVER, Subject, of } from 'rxjs';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import { CorpPolicyService } from '@app/policy/corp-policy.service';
import { ApprovalAuditionService } from '../approval-audition.service';
import { ApprovalHttpService } from '../approval-http.service';
import { AuthorizationAuditionService } from '../authorization-audition.service';
import { AuthorizeHttpService } from '../authorize-http.service';
import { ApprovPageComponent } from './approval.page';

it("after a change of identity, the first list of the user's own requests is shown", async () => {
  const policies = new Subject<boolean>();
  const sessionChange$ = new Subject<void>();
  // Never answers: the test looks at the requests and the pressed buttons, so it needs no rows.
  const load = () => NEVER;
  const loadOwnApprovals = vi.fn(load);
  // Serves as both audition services. The page watches both for refreshes, but asks only the
  // approval one for the counts.
  const audition = { watchRefresh: () => NEVER, getApprovalAndAuthorizeToAuditNumber: () => of({}) };
  TestBed.configureTestingModule({
    providers: [
      { provide: ApprovalAuditionService, useValue: audition },
      { provide: AuthorizationAuditionService, useValue: audition },
      {
        provide: ApprovalHttpService,
        useValue: { getApprovalPageList: loadOwnApprovals, getApprovalToAuditPageList: load },
      },
      {
        provide: AuthorizeHttpService,
        useValue: { getAuthorizeSheetPageList: load, getAuthorizeSheetToAuditPageList: load },
      },
      {
        provide: CorpPolicyService,
        useValue: { isApprovalMenuAvailable: () => policies, checkAuthorizeEnabled: () => of(true) },
      },
      { provide: RouterService, useValue: { getCurrentUrl: () => '' } },
      { provide: StorageService, useValue: { sessionChange$ } },
    ],
  });
  const fixture = TestBed.createComponent(ApprovPageComponent);
  const page: HTMLElement = fixture.nativeElement;
  // Waits after the click until the page has rendered again, so the next tap finds the buttons of
  // the new state.
  const tap = async (name: string) => {
    [...page.querySelectorAll('button')].find(({ textContent }) => textContent?.trim() === name)!.click();
    await fixture.whenStable();
  };
  // The pressed buttons in document order: first the mode, then the list.
  const chosen = () =>
    [...page.querySelectorAll('[aria-pressed=true]')].map(({ textContent }) => textContent?.trim());

  // A Subject doesn't replay, so the policy is emitted after the component's constructor has
  // subscribed.
  policies.next(true);
  await fixture.whenStable();
  await tap('我审批的');
  await tap('已授权');
  expect(chosen()).toEqual(['我审批的', '已授权']);
  // Forgets the requests made so far, so that the last expectation counts only those after the
  // session change.
  loadOwnApprovals.mockClear();

  // The session change must come first: it makes the page subscribe to the policy again, and that
  // subscription receives the next value.
  sessionChange$.next();
  policies.next(true);
  await fixture.whenStable();
  expect(chosen()).toEqual(['我发起的', '待审批']);
  expect(loadOwnApprovals).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ pageNumber: 1, approvalStatusList: ['WaitApproval'] }),
  );
});
