/*
 * Mounts one of the two guest lists in a booking of two rooms with two adults each, so there are
 * four slots, and checks which guest ends up in which slot. `grid` replaces the router, the login
 * and the gateway, and returns helpers that tap slots and send late answers. The tests play the
 * part of the opened pages by calling the real employee and traveller services. Each room is then
 * read as a string such as "a-", where "-" is an empty slot.
 */
import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject, of } from 'rxjs';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import { EmployeeManageHttpService } from '@app/people/colleagues/employee-manage-http.service';
import type { TravelEmployee } from '@app/people/records';
import { TravellerService } from '@app/people/travellers/traveller.service';
import { FakeOverlays, provideOverlays } from '../../../../testing/overlays';
import { IntHotelCustomerListComponent } from './int-hotel-customer-list.component';
import { IntHotelEmployeeService } from './int-hotel-employee.service';
import { IntHotelFrequentTravellersComponent } from './int-hotel-frequent-travellers.component';

/**
 * The id is also the given name, so a rendered guest can be recognised: person('a') shows as
 * "LIN/a". Fields in `more` win over the defaults, as they are spread last.
 */
const person = (id: string, more: Partial<TravelEmployee> = {}) => ({
  id,
  surnameCn: '林',
  givenNameCn: id,
  surnameEn: 'LIN',
  givenNameEn: id,
  ...more,
});
const [a, b, c, d] = ['a', 'b', 'c', 'd'].map(id => person(id));

/**
 * `roomData` is a required input, so it is set before the first wait for stability: rendering
 * without it would throw. `inputs` come last and can override it.
 */
async function grid(
  type: Type<IntHotelCustomerListComponent | IntHotelFrequentTravellersComponent>,
  inputs: Record<string, unknown> = {},
) {
  // A second request for the same id replaces the subject, so `answer` reaches only the latest
  // request. These subjects never complete, so a slot answered this way stays in the list's
  // `waiting`.
  const records = new Map<string, Subject<TravelEmployee>>();
  const getEmployeeForTravelInfo = (id: string) => {
    records.set(id, new Subject());
    return records.get(id);
  };
  // The URL has to change on `push`: the traveller list accepts a created traveller only while the
  // URL is below the form's own, such as "/fill-order/…".
  let url = '/fill-order';
  const router = { push: (path: string) => (url = `/fill-order/${path}`), getCurrentUrl: () => url };
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(new FakeOverlays()),
      { provide: RouterService, useValue: router },
      { provide: AuthService, useValue: { loginUserInfo: of({ id: 'me' }) } },
      { provide: EmployeeManageHttpService, useValue: { getEmployeeForTravelInfo } },
    ],
  });
  const fixture = TestBed.createComponent(type);
  const set = async (values: Record<string, unknown>) => {
    for (const [name, value] of Object.entries(values)) fixture.componentRef.setInput(name, value);
    await fixture.whenStable();
  };
  await set({ roomData: { roomCount: 2, adultCount: 2, childCount: 1, childAges: [3] }, ...inputs });
  const root: HTMLElement = fixture.nativeElement;
  return {
    set,
    root,
    list: fixture.componentInstance,
    /** Sends the gateway's response with the record of a colleague. */
    answer: (id: string) => records.get(id)!.next(person(id)),
    back: () => (url = '/fill-order'),
    ids: () => fixture.componentInstance.rooms().map(room => room.map(guest => guest?.id ?? '-').join('')),
    // Waits first, so that the click meets a grid that already shows the effects of the previous
    // step.
    tap: async (place: number) => {
      await fixture.whenStable();
      root.querySelectorAll<HTMLElement>('app-guest-slot .guest')[place].click();
    },
  };
}

it('a colleague gets the tapped place, even if the record loads late, and only one place', async () => {
  const { tap, answer, ids } = await grid(IntHotelCustomerListComponent);
  const employees = TestBed.inject(IntHotelEmployeeService);
  await tap(0);
  employees.selectEmployee('a');
  await tap(3);
  employees.selectEmployee('b');
  // The records arrive in the reverse order of the choices. Each slot listens to its own subject,
  // so "a" still lands in slot 0 and "b" in slot 3, the second place of the second room.
  answer('b');
  answer('a');
  expect(ids()).toEqual(['a-', '-b']);
  await tap(1);
  expect(employees.addedIds).toEqual(['a', 'b']);
  employees.selectEmployee('a');
  answer('a');
  expect(ids()).toEqual(['a-', '-b']);
});

it('a user who books only for themselves gets the first place, also after a reset', async () => {
  const { set, answer, ids, list, root } = await grid(IntHotelCustomerListComponent);
  // The policy is still empty here. Only an explicit `false` adds the user, so an undefined
  // `canBookingForOthers` leaves all slots empty.
  expect(ids()).toEqual(['--', '--']);
  await set({ policyStatus: { canBookingForOthers: false } });
  answer('me');
  expect(ids()).toEqual(['me-', '--']);
  expect(root.querySelector('.remove')).toBeNull();
  list.clear();
  // `clear` empties the slots at once and requests the user's record again, which is why a second
  // answer is needed.
  expect(ids()).toEqual(['--', '--']);
  answer('me');
  expect(ids()).toEqual(['me-', '--']);
});

it('shows which data the organisation requires, and the approval only for guests who need one', async () => {
  const { tap, root, list } = await grid(IntHotelCustomerListComponent, {
    policyStatus: { canBookingForOthers: true, approvalRequired: true },
  });
  const employees = TestBed.inject(IntHotelEmployeeService);
  await tap(0);
  employees.updateSelectedEmployee(person('a', { surnameEn: '' }));
  const isComplete = () => (list as IntHotelCustomerListComponent).isComplete();
  // The missing English name is only displayed and doesn't block the order. No approval is asked
  // for either, as `inApprovalWhiteList` is undefined, not false. The record comes through `of`,
  // which completes, so the slot no longer counts as waiting.
  expect(isComplete()).toBe(true);
  await tap(0);
  expect(root.textContent).toContain('请完善英文名');
  employees.updateSelectedEmployee(person('a', { inApprovalWhiteList: false }));
  expect(isComplete()).toBe(false);
  await tap(0);
  expect(root.textContent).toContain('LIN/a');
  expect(root.textContent).toContain('请选择审批单号');
});

it('travellers fill the tapped room; one created in the list takes the tapped place', async () => {
  const { tap, ids, back } = await grid(IntHotelFrequentTravellersComponent);
  const travellers = TestBed.inject(TravellerService);
  await tap(3);
  travellers.created$.next(a);
  expect(ids()).toEqual(['--', '-a']);
  travellers.updateTravller$.next(b);
  // Slot 3 belongs to the slots 2 and 3. Only slot 2 is empty, but b, c and d are new, so slot 3
  // is vacated first. Then a and b take the room, and c and d find no place.
  travellers.updateFrequentTraveller([a, b, c, d]);
  expect(ids()).toEqual(['--', 'ab']);
  back();
  travellers.updateTravller$.next({ ...a, mobile: '13700137000' });
  travellers.created$.next(c);
  expect(ids()).toEqual(['--', 'ab']);
});

// In both cases "a" holds slot 0 and one slot is empty. One new traveller fits beside it; two
// don't, so "a" gives up its slot.
it.each([
  ['stays in the room if there is space beside the ticked one', [b], 'ab'],
  ['leaves the room if the ticked travellers fill it', [b, c], 'bc'],
])('a traveller who was just created but not ticked %s', async (_, ticked, room) => {
  const { tap, ids } = await grid(IntHotelFrequentTravellersComponent);
  const travellers = TestBed.inject(TravellerService);
  await tap(0);
  travellers.created$.next(a);
  travellers.updateFrequentTraveller(ticked);
  expect(ids()).toEqual([room, '--']);
});
