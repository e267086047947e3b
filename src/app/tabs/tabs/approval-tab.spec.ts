/*
 * Runs `injectApprovalTab` with stubbed services and fake timers, and compares the whole list of
 * emitted values, so a superfluous value fails a test just as a wrong one does. The tests control
 * the identity, the answer of the policy and the hiding of the tab bar. Storage has an answer for
 * the identity `known`; `new` has none and must wait for the policy.
 */
import { TestBed } from '@angular/core/testing';
import { BehaviorSubject, Subject, filter } from 'rxjs';
import { approvalTabKey } from '@app/core/constants/storage-keys';
import { AuthService } from '@app/core/session/auth.service';
import { StorageService } from '@app/core/session/storage.service';
import { TabService } from '@app/core/start/tab.service';
import { CorpPolicyService } from '@app/policy/corp-policy.service';
import { type ApprovalTab, injectApprovalTab } from './approval-tab';

function setUp() {
  const loginUserInfo = new BehaviorSubject({ id: 'known' });
  const policy = new Subject<boolean>();
  // `barHidden$` is made from this by letting only true through. A new subscriber gets a value at
  // once if the bar is already hidden, and none while it is visible.
  const isBarHidden = new BehaviorSubject(false);
  const storage = { getValue: async () => ({ id: 'known', hasTab: true }), saveValue: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: { loginUserInfo } },
      { provide: StorageService, useValue: storage },
      { provide: CorpPolicyService, useValue: { knownApprovalTab: () => policy } },
      { provide: TabService, useValue: { barHidden$: isBarHidden.pipe(filter(isHidden => isHidden)) } },
    ],
  });
  const shown: (ApprovalTab | undefined)[] = [];
  TestBed.runInInjectionContext(injectApprovalTab).subscribe(tab => shown.push(tab));
  return { loginUserInfo, policy, isBarHidden, storage, shown };
}

/**
 * The async variant also lets promises settle. The stored answer arrives through one, so even
 * `pass(0)` has an effect.
 */
const pass = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds);

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

it('the approval tab comes and goes only while the tab bar is hidden, or with another identity', async () => {
  const { loginUserInfo, policy, isBarHidden, storage, shown } = setUp();
  await pass(0);
  expect(shown).toEqual([undefined, true]);
  // The stored answer has already placed the tab, so this one is held back until the bar hides.
  policy.next(false);
  expect(shown).toEqual([undefined, true]);
  isBarHidden.next(true);
  expect(shown).toEqual([undefined, true, false]);
  expect(storage.saveValue).toHaveBeenLastCalledWith(approvalTabKey, { id: 'known', hasTab: false });

  // The bar is visible again, so the `true` below appears at once because of the new identity and
  // not because the bar is hidden.
  isBarHidden.next(false);
  loginUserInfo.next({ id: 'new' });
  await pass(0);
  policy.next(true);
  expect(shown).toEqual([undefined, true, false, undefined, true]);
  expect(storage.saveValue).toHaveBeenLastCalledWith(approvalTabKey, { id: 'new', hasTab: true });
});

it.each([
  ['takes its place as soon as the policy has arrived', true, [undefined, 'late', true]],
  ['keeps its place free until the tab bar is hidden', false, [undefined, 'late']],
])(
  'if the policy is late at the first sign-in, the approval tab %s (approvals: %s)',
  async (_name, hasTab, expected) => {
    const { loginUserInfo, policy, isBarHidden, shown } = setUp();
    loginUserInfo.next({ id: 'new' });
    // Still below the 2000 milliseconds of `longestWait`. The next step goes past it.
    await pass(1000);
    expect(shown).toEqual([undefined]);
    await pass(5000);
    expect(shown).toEqual([undefined, 'late']);
    policy.next(hasTab);
    expect(shown).toEqual(expected);
    // Another change, such as a new policy of the organisation, would move the other tabs.
    policy.next(false);
    expect(shown).toEqual(expected);
    // Releases the `false` that was held back, whether it came from the policy or was queued
    // behind "late".
    isBarHidden.next(true);
    expect(shown).toEqual([...expected, false]);
  },
);

it('if the policy is still unknown when the tab bar hides, the bar returns without a free place', async () => {
  const { loginUserInfo, policy, isBarHidden, shown } = setUp();
  loginUserInfo.next({ id: 'new' });
  await pass(5000);
  // The policy hasn't answered, so the `false` queued behind "late" is emitted now and removes the
  // free place.
  isBarHidden.next(true);
  expect(shown).toEqual([undefined, 'late', false]);
  isBarHidden.next(false);
  // The free place is gone, so this `true` would move the other tabs and waits for the next
  // hiding.
  policy.next(true);
  expect(shown).toEqual([undefined, 'late', false]);
  isBarHidden.next(true);
  expect(shown).toEqual([undefined, 'late', false, true]);
});
