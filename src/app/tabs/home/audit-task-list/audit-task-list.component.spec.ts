import { TestBed } from '@angular/core/testing';
import { NEVER, Subject, of } from 'rxjs';
import { ApprovalAuditionService } from '@app/approval/approval-audition.service';
import { ApprovalHttpService } from '@app/approval/approval-http.service';
import { AuthorizationAuditionService } from '@app/approval/authorization-audition.service';
import { AuthorizeHttpService } from '@app/approval/authorize-http.service';
import { RouterService } from '@app/core/navigation/router.service';
import { CorpPolicyService } from '@app/policy/corp-policy.service';
import { AuditTaskListComponent } from './audit-task-list.component';

it('a travel approval whose next step belongs to the same user comes back after the first decision', async () => {
  const decided = new Subject<string>();
  const answers = [of({ content: [{ id: '1' }, { id: '2' }] }), new Subject<{ content: { id: string }[] }>()];
  const audition = {
    watchRefresh: () => decided,
    // At first, two travel approvals wait for the user, who then decides one of them. After that, their
    // number can't be loaded, so the service emits 0. The component must load the travel approvals again all
    // the same.
    getApprovalAndAuthorizeToAuditNumber: vi
      .fn()
      .mockReturnValueOnce(of({ approvalToAuditNum: 2 }))
      .mockReturnValue(of({ approvalToAuditNum: 0 })),
    setWaiting: vi.fn(),
    isDeciding: () => false,
  };
  const getApprovalToAuditPageList = vi.fn().mockReturnValueOnce(answers[0]).mockReturnValueOnce(answers[1]);
  TestBed.configureTestingModule({
    providers: [
      { provide: ApprovalAuditionService, useValue: audition },
      { provide: AuthorizationAuditionService, useValue: { watchRefresh: () => NEVER } },
      { provide: ApprovalHttpService, useValue: { getApprovalToAuditPageList } },
      { provide: AuthorizeHttpService, useValue: {} },
      { provide: CorpPolicyService, useValue: { checkApprovalTabAvailable: () => of(true) } },
      { provide: RouterService, useValue: {} },
    ],
  });
  const fixture = TestBed.createComponent(AuditTaskListComponent);
  fixture.componentRef.setInput('refresh', NEVER);
  await fixture.whenStable();
  const shown = () => fixture.componentInstance.approvalList().map(({ id }) => id);
  expect(shown()).toEqual(['1', '2']);
  decided.next('1');
  expect(shown()).toEqual(['2']);
  (answers[1] as Subject<object>).next({ content: [{ id: '1' }, { id: '2' }] });
  (answers[1] as Subject<object>).complete();
  expect(shown()).toEqual(['1', '2']);
});
