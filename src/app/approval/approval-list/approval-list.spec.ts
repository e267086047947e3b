/*
 * Renders the approval list with no results and checks that the hint about requesting an approval
 * depends on the organisation's policy.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { CorpPolicyService } from '@app/policy/corp-policy.service';
import { FakeNavigation, provideNavigation } from '../../../testing/navigation';
import { FakeOverlays, provideOverlays } from '../../../testing/overlays';
import { ApprovalHttpService } from '../approval-http.service';
import { ApprovalListPage } from './approval-list.page';

// Runs once for each policy answer. The empty `content` brings up the message for an empty list.
it.each([true, false])('says where to request an approval only if the app offers it: %s', async canApply => {
  TestBed.configureTestingModule({
    providers: [
      provideNavigation(new FakeNavigation()),
      provideOverlays(new FakeOverlays()),
      { provide: ApprovalHttpService, useValue: { getApprovalPageListForOrder: () => of({ content: [] }) } },
      { provide: CorpPolicyService, useValue: { isApprovalMenuAvailable: () => of(canApply) } },
    ],
  });
  const fixture = TestBed.createComponent(ApprovalListPage);
  // Creating the component in a test doesn't trigger Ionic's page events, so the search has to be
  // started by hand.
  fixture.componentInstance.ionViewDidEnter();
  await fixture.whenStable();
  const text = (fixture.nativeElement as HTMLElement).textContent;
  // Expected in both cases. It shows that the empty state was rendered, so a missing "发起申请" below
  // can't come from a page that is still loading.
  expect(text).toContain('未找到符合条件的审批单');
  expect(text.includes('发起申请')).toBe(canApply);
});
