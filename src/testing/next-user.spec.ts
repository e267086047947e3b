/*
 * Checks that services which live as long as the app forget their user. A recognizable number, the
 * trace, fills the user record and all HTTP responses. Each service in `keepers` is used once so
 * that it stores the trace, and its fields are then searched for it after a change of identity and
 * after the sign-out. Navigation, overlays and the HTTP client are replaced, while the storage and
 * the tested services are real, so their own clearing code runs.
 */
import { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject, of } from 'rxjs';
import { ApprovalAuditionService } from '@app/approval/approval-audition.service';
import { EmployeeLoginInfoService } from '@app/approval/employee-login-info.service';
import { RoleService } from '@app/auth/role.service';
import { ApiHttpClient } from '@app/core/http/api-http-client';
import { AuthService } from '@app/core/session/auth.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { StorageService } from '@app/core/session/storage.service';
import { AccountService } from '@app/mine/account/account.service';
import { AccountPointService } from '@app/mine/point/account-point.service';
import { AddressService } from '@app/people/addresses/address.service';
import { CustomDataService } from '@app/people/fields/custom-data.service';
import { CustomizeFieldDataService } from '@app/people/fields/customize-field-data.service';
import { DepartmentService } from '@app/people/colleagues/department.service';
import { DistributionService } from '@app/people/addresses/distribution.service';
import { ProjectService } from '@app/people/colleagues/project.service';
import { TravellerService } from '@app/people/travellers/traveller.service';
import { CorpPolicyService } from '@app/policy/corp-policy.service';
import { FakeNavigation, provideNavigation } from './navigation';
import { FakeOverlays, provideOverlays } from './overlays';

/** Stands in everything that the last user leaves behind. */
const trace = 987654321;
/**
 * Ids carry the trace as text and counts carry it as a number. The search compares text, so it
 * finds both.
 */
const text = String(trace);
const user = { id: text, corpId: text, corpConfig: { corpType: 'Corporation' } };

/** Whether the trace is found in what an object keeps, the memory of its streams included. */
function holdsTrace(value: unknown, seen = new Set<unknown>()): boolean {
  // Numbers are turned into text first, and `includes` also finds the trace inside a longer string
  // such as a composed key.
  if (typeof value !== 'object' || value === null) return String(value).includes(text);
  // Objects may refer to each other in a circle. An object met before has been searched already or
  // is being searched now, so false loses nothing.
  if (seen.has(value)) return false;
  seen.add(value);
  // `Object.values` finds no entries in a map or set. The pairs from `entries()` cover the keys of
  // a map as well as its values.
  if (value instanceof Map || value instanceof Set) return holdsTrace([...value.entries()], seen);
  if (value instanceof Subject) {
    // A `BehaviorSubject` keeps its latest value in `_value` and a `ReplaySubject` its past values
    // in `_buffer`. Both are internal fields of RxJS, hence the cast. A plain `Subject` has
    // neither, so the search finds nothing in it.
    const { _value, _buffer } = value as unknown as { _value?: unknown; _buffer?: unknown };
    return holdsTrace([_value, _buffer], seen);
  }
  // Instances of other classes aren't searched. Otherwise, a service would be blamed for what
  // another service, injected into it, keeps.
  const isPlain = Array.isArray(value) || Object.getPrototypeOf(value) === Object.prototype;
  return isPlain && Object.values(value).some(entry => holdsTrace(entry, seen));
}
/**
 * Starts from the values of the fields, because `holdsTrace` would refuse the service itself as a
 * class instance. Fields marked `private` in TypeScript are included, but `#private` ones would be
 * invisible here.
 */
const keepsTrace = (service: object): boolean => Object.values(service).some(value => holdsTrace(value));

/**
 * The type parameter lets the compiler check each `use` against its own service. The cast then
 * gives all entries one common type for the list. `outlives` marks services that may keep their
 * data when the same user changes identity.
 */
const keeper = <T>(type: Type<T>, use: (service: T) => void, outlives?: 'identity') =>
  ({ type, name: type.name, use: use as (service: unknown) => void, outlives }) as const;

/** Every service that lives as long as the app and keeps something of its user joins this list. */
const keepers = [
  keeper(AccountPointService, service => service.getAccountPoint().subscribe()),
  keeper(AccountService, service => service.getAccountBasicInfo().subscribe(), 'identity'),
  keeper(AddressService, service => service.queryAll(), 'identity'),
  keeper(ApprovalAuditionService, service => service.watchTotalUnAuditNumber()),
  keeper(AuthService, service => service.setLoginUserInfo(user), 'identity'),
  keeper(CorpPolicyService, service => service.refreshCorpPolicy()),
  keeper(CustomDataService, service => service.updateCustomFieldData(text)),
  keeper(CustomizeFieldDataService, service => service.updateCustomFieldData(text)),
  keeper(DepartmentService, service => service.updateSelectDepartment({ id: text, name: text })),
  keeper(DistributionService, service => (service.addressId = text), 'identity'),
  keeper(EmployeeLoginInfoService, service => service.getInfo().subscribe()),
  keeper(PageDataService, () => TestBed.inject(AuthService).setLoginUserInfo(user), 'identity'),
  keeper(ProjectService, service => service.setDefaultProject(text)),
  keeper(RoleService, service => service.queryAllRoles().subscribe(), 'identity'),
  keeper(TravellerService, service => service.updateAddedTraveller([text]), 'identity'),
];

/**
 * One answer suits all requests: it is a record and also a page whose `content` holds that record.
 * Only the roles are a bare list.
 */
const data = (url: string): unknown => {
  const record = { id: text, mobile: text, employeeId: text, approvalToAuditNum: trace };
  if (url.includes('getEmployeeRoles')) return [record];
  return { ...record, content: [record] };
};

beforeEach(() => {
  // `of` emits while the caller subscribes, so the test can look at the service directly after
  // `use`.
  const answer = (url: string) => of(data(url));
  TestBed.configureTestingModule({
    providers: [
      provideNavigation(new FakeNavigation()),
      provideOverlays(new FakeOverlays()),
      { provide: ApiHttpClient, useValue: { get: answer, post: answer } },
    ],
  });
});

// Goes through three states in order: filled, identity changed, signed out.
it.each(keepers)('$name keeps nothing for the next user', async ({ type, use, outlives }) => {
  const storage = TestBed.inject(StorageService);
  await storage.cacheAccountLoginResult({ accountToken: 'a', employeeToken: 'e' });
  const service = TestBed.inject(type as Type<object>);
  // Lets microtasks that are already queued, for example by the service's constructor, run before
  // the service is filled.
  await Promise.resolve();
  use(service);
  // Without this check, a service that never stored the trace would pass the whole test.
  expect(keepsTrace(service), 'before').toBe(true);
  await storage.switchEmployee('other identity');
  // Works in both directions: a service marked 'identity' must still have its data here, and every
  // other one must have lost it.
  expect(keepsTrace(service), 'after a change of identity').toBe(outlives === 'identity');
  // Fills the service again, because the change of identity may have emptied it and the last check
  // would then prove nothing.
  use(service);
  // Nothing is awaited after this call, so services have to drop their data synchronously.
  storage.clearUserInfo();
  expect(keepsTrace(service), 'after the sign-out').toBe(false);
});
