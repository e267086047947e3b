import { TestBed } from '@angular/core/testing';
import { BehaviorSubject, Subject, filter } from 'rxjs';
import { approvalTabKey } from '@app/core/constants/storage-keys';
import { AuthService } from '@app/core/session/auth.service';
import { StorageService } from '@app/core/session/storage.service';
import { TabService } from '@app/core/start/tab.service';
import { CorpPolicyService } from '@app/policy/corp-policy.service';
import { injectHasApprovalTab } from './approval-tab';

it('the approval tab comes and goes only while the tab bar is hidden, or with another identity', async () => {
  const loginUserInfo = new BehaviorSubject({ id: 'new' });
  const policy = new Subject<boolean>();
  const isBarHidden = new BehaviorSubject(false);
  const storage = { getValue: async () => ({ without: false }), saveValue: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: { loginUserInfo } },
      { provide: StorageService, useValue: storage },
      { provide: CorpPolicyService, useValue: { knownApprovalTab: () => policy } },
      { provide: TabService, useValue: { barHidden$: isBarHidden.pipe(filter(isHidden => isHidden)) } },
    ],
  });
  const shown: boolean[] = [];
  TestBed.runInInjectionContext(injectHasApprovalTab).subscribe(hasTab => shown.push(hasTab));
  const settle = () => new Promise(done => setTimeout(done));
  await settle();
  expect(shown).toEqual([true]);
  policy.next(false);
  expect(shown).toEqual([true]);
  isBarHidden.next(true);
  expect(shown).toEqual([true, false]);

  isBarHidden.next(false);
  loginUserInfo.next({ id: 'other' });
  await settle();
  policy.next(true);
  loginUserInfo.next({ id: 'without' });
  await settle();
  loginUserInfo.next({ id: 'new' });
  await settle();
  expect(shown).toEqual([true, false, true, false]);
  expect(storage.saveValue).toHaveBeenLastCalledWith(approvalTabKey, {
    without: false,
    new: false,
    other: true,
  });
});
