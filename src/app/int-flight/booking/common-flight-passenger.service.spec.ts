/*
 * Checks how the passenger service handles a travel policy that arrives late, arrives normally,
 * fails, or exempts the employee from approval. The policy source is faked with subjects, so a
 * test decides when a response comes and whether it is an error. `setUp` hands back the service,
 * the open responses and the recorded booking-for-others decisions.
 */
import { TestBed } from '@angular/core/testing';
import { NEVER, Subject } from 'rxjs';
import { StorageService } from '@app/core/session/storage.service';
import { EmployeeManageHttpService } from '@app/people/colleagues/employee-manage-http.service';
import { FrequentTravellerHttpService } from '@app/people/travellers/frequent-traveller-http.service';
import { CorpIntFlightPolicyService } from '@app/policy/corp-product-policy.service';
import { CommonFlightPassengerService } from './common-flight-passenger.service';

function setUp() {
  const answers: Subject<object>[] = [];
  // Each request gets a fresh subject: `answers[0]` belongs to the first `setupPolicy()` and
  // `answers[1]` to the retry. A subject that has failed can't emit again, so the retry needs its
  // own.
  const getPolicyImplementMixed = () => {
    answers.push(new Subject());
    return answers.at(-1)!;
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: StorageService, useValue: { sessionChange$: NEVER } },
      { provide: CorpIntFlightPolicyService, useValue: { getPolicyImplementMixed } },
      { provide: EmployeeManageHttpService, useValue: {} },
      { provide: FrequentTravellerHttpService, useValue: {} },
    ],
  });
  const service = TestBed.inject(CommonFlightPassengerService);
  const decisions: boolean[] = [];
  // Subscribed before any policy loads. The initial `undefined` is filtered out, so an empty
  // `decisions` means that nothing has been decided.
  service.canBookingForOthers.subscribe(decision => decisions.push(decision));
  return { service, answers, decisions };
}

/**
 * `canBookingForOthers` is left out, so the service's `!!` turns it into the decision `false`.
 */
const strict = { projectEnabled: true, projectRequired: true, approvalEnabled: true, approvalRequired: true };

// The second `setConfig({})` unsubscribes from `answers[0]`, which also ends the pending state.
// The policy emitted afterwards reaches nobody, so the config stays empty.
it('a policy that loads late does not change the next booking form', () => {
  const { service, answers, decisions } = setUp();
  service.setConfig({});
  service.setupPolicy();
  service.setConfig({});
  answers[0].next(strict);
  expect([service.getConfig(), service.isPolicyPending(), decisions]).toEqual([{}, false, []]);
});

// `held` is read before the policy arrives and still shows the new values, because the service
// changes that same object. `projectRequired` becomes false although the policy says true, since
// projects are disabled.
it('a loaded policy updates the config that a page already holds, and late subscribers get its result', () => {
  const { service, answers, decisions } = setUp();
  service.setConfig({});
  const held = service.getConfig();
  service.setupPolicy();
  expect(service.isPolicyPending()).toBe(true);
  answers[0].next({ ...strict, projectEnabled: false });
  expect(held).toMatchObject({ projectRequired: false, approvalRequired: true });
  expect([service.isPolicyPending(), decisions]).toEqual([false, [false]]);
  const late = vi.fn();
  service.canBookingForOthers.subscribe(late);
  expect(late).toHaveBeenCalledExactlyOnceWith(false);
});

it('a policy that failed to load is missing until it has loaded', () => {
  const { service, answers } = setUp();
  service.setupPolicy();
  answers[0].error(new Error());
  expect([service.isPolicyPending(), service.hasPolicyFailed()]).toEqual([false, true]);
  service.setupPolicy();
  answers[1].next(strict);
  expect([service.hasPolicyFailed(), service.getConfig().approvalRequired]).toEqual([false, true]);
});

// For the green channel the approval fields aren't copied at all. They are undefined here because
// the config started empty.
it('employees in the green channel need no travel approval', () => {
  const { service, answers } = setUp();
  service.setupPolicy();
  answers[0].next({ ...strict, wasGreenChannel: true });
  expect(service.getConfig()).toMatchObject({ projectRequired: true });
  expect(service.getConfig().approvalRequired).toBeUndefined();
});
