/*
 * Checks how the list of cards reacts to decisions: which cards stay, when it loads again and
 * which card is highlighted. `openCards` renders the list with stubs, and the tests drive it
 * through `decided` and through the observables that serve as answers to its loads. A subject as
 * an answer lets a test hold back a load and look at the cards before it ends.
 */
import { TestBed } from '@angular/core/testing';
import { NEVER, Observable, Subject, map, of } from 'rxjs';
import { ApprovalAuditionService } from '@app/approval/approval-audition.service';
import { ApprovalHttpService } from '@app/approval/approval-http.service';
import { AuthorizationAuditionService } from '@app/approval/authorization-audition.service';
import { AuthorizeHttpService } from '@app/approval/authorize-http.service';
import type { ApprovalSheet } from '@app/approval/records';
import { RouterService } from '@app/core/navigation/router.service';
import { CorpPolicyService } from '@app/policy/corp-policy.service';
import { AuditTaskListComponent } from './audit-task-list.component';

/**
 * The tests need only the ids, hence the cast.
 */
const sheetsOf = (...ids: string[]) => ids.map(id => ({ id }) as ApprovalSheet);

/** Opens the cards. Emit through `decided` when the user has decided a travel approval. */
async function openCards(...answers: Observable<ApprovalSheet[]>[]) {
  const decided = new Subject<string>();
  const audition = {
    watchRefresh: () => decided,
    // After the first time, the number of travel approvals can't be loaded, so the service emits 0. The
    // component must load the travel approvals again all the same.
    getApprovalAndAuthorizeToAuditNumber: vi
      .fn()
      .mockReturnValueOnce(of({ approvalToAuditNum: 2 }))
      .mockReturnValue(of({ approvalToAuditNum: 0 })),
    setWaiting: vi.fn(),
    isDeciding: () => false,
  };
  const getApprovalToAuditPageList = vi.fn();
  for (const answer of answers) {
    // Each answer serves one load, in the order given. A load beyond them would get undefined, so
    // pass one for each expected load.
    getApprovalToAuditPageList.mockReturnValueOnce(answer.pipe(map(content => ({ content }))));
  }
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
  // No refresh comes from the page, so the loads after the first one follow from decisions.
  fixture.componentRef.setInput('refresh', NEVER);
  await fixture.whenStable();
  return { fixture, cards: fixture.componentInstance, decided, getApprovalToAuditPageList };
}

it('a travel approval whose next step belongs to the same user comes back after the first decision', async () => {
  const next = new Subject<ApprovalSheet[]>();
  const { cards, decided } = await openCards(of(sheetsOf('1', '2')), next);
  // A function, so that each call reads the current cards.
  const shown = () => cards.approvalList().map(({ id }) => id);
  expect(shown()).toEqual(['1', '2']);
  // The card goes at once, while the second load is still open. The answer then contains sheet 1
  // again, and its card must return.
  decided.next('1');
  expect(shown()).toEqual(['2']);
  next.next(sheetsOf('1', '2'));
  next.complete();
  expect(shown()).toEqual(['1', '2']);
});

it('while another page covers the home page, a decision removes its card and loads nothing', async () => {
  const late = new Subject<ApprovalSheet[]>();
  const { fixture, cards, decided, getApprovalToAuditPageList } = await openCards(
    of(sheetsOf('1', '2', '3')),
    late,
  );
  decided.next('1');
  fixture.componentRef.setInput('isHomeShown', () => false);
  decided.next('2');
  // This load began before the decision on 2 and still contains it. Only 3 may remain.
  late.next(sheetsOf('2', '3'));
  late.complete();
  expect(cards.approvalList()).toEqual(sheetsOf('3'));
  // The first load and the one after the decision on 1.
  expect(getApprovalToAuditPageList).toHaveBeenCalledTimes(2);
});

it('only the visible card is highlighted: after a decision, and when new cards follow the last one', async () => {
  const { fixture, cards, decided } = await openCards(of(sheetsOf('1', '2', '3')), NEVER);
  const highlighted = async () => {
    await fixture.whenStable();
    const items = (fixture.nativeElement as HTMLElement).querySelectorAll('app-audit-task-approval-item');
    return [...items].map(item => item.className);
  };
  cards.activeIndex.set(1);
  // Removes the middle card of 1, 2 and 3. Index 1 then points to 3, and 1 is the card before it.
  decided.next('2');
  expect(await highlighted()).toEqual(['pre', 'current']);
  cards.approvalList.set([]);
  expect(await highlighted()).toEqual([]);
  // The index must be back at 0 here, or the first of the new cards would be "pre".
  cards.approvalList.set(sheetsOf('4', '5'));
  expect(await highlighted()).toEqual(['current', 'next']);
});
