/*
 * Runs the guest list with the real picker services but fake navigation, overlays and user data. A
 * test taps a room, which makes the form remember the list or guest it hands to the service, and
 * then plays the part of the opened page by calling the service's update methods. The form accepts
 * a business selection or edit only if the service still holds that same object, so the tap has to
 * come first. The resulting guests are read from `customerList`.
 */
import { TestBed } from '@angular/core/testing';
import { Subject, of } from 'rxjs';
import { EmployeeLoginInfoService } from '@app/approval/employee-login-info.service';
import { AuthService } from '@app/core/session/auth.service';
import { EmployeeManageHttpService } from '@app/people/colleagues/employee-manage-http.service';
import { FakeNavigation, provideNavigation } from '../../../../testing/navigation';
import { FakeOverlays, provideOverlays } from '../../../../testing/overlays';
import { HotelEmployeeMultipleService } from '../guests/hotel-employee-multiple.service';
import { HotelTravellerService } from '../guests/hotel-traveller.service';
import type { HotelEmployeeGuest } from '../../order-records';
import { HotelCustomerListComponent } from './hotel-customer-list.component';

/**
 * The given name is the same for everyone, so tests find a guest's button by the full name, for
 * example 林明.
 */
const person = (id: string, surnameCn: string, more: Partial<HotelEmployeeGuest> = {}) => ({
  id,
  surnameCn,
  givenNameCn: '明',
  ...more,
});
const [lin, zhou] = [person('lin', '林'), person('zhou', '周')];

/**
 * Creates the list with the given inputs. The signed-in user is always `lin`, so a room that the
 * form fills with the user shows that id.
 */
async function rooms(inputs: Record<string, unknown>) {
  TestBed.configureTestingModule({
    providers: [
      provideNavigation(new FakeNavigation()),
      provideOverlays(new FakeOverlays()),
      { provide: AuthService, useValue: { loginUserInfo: of({ id: 'lin' }) } },
      { provide: EmployeeManageHttpService, useValue: { getEmployeeForTravelInfo: () => of(lin) } },
      { provide: EmployeeLoginInfoService, useValue: {} },
    ],
  });
  const fixture = TestBed.createComponent(HotelCustomerListComponent);
  // Sets all values before it waits, so the effects see them as one change, for example a new trip
  // type along with its policy.
  const set = async (values: Record<string, unknown>) => {
    for (const [name, value] of Object.entries(values)) fixture.componentRef.setInput(name, value);
    await fixture.whenStable();
  };
  await set(inputs);
  const root: HTMLElement = fixture.nativeElement;
  const tap = async (text: string) => {
    // Takes the first button with this text. With several empty rooms that is the first empty one.
    // The remove button has only an icon and never matches a guest's name.
    const found = [...root.querySelectorAll('button')].find(button => button.textContent?.includes(text));
    found!.click();
    await fixture.whenStable();
  };
  // An empty room gives undefined, so the positions in the result are the room indexes.
  const ids = () => fixture.componentInstance.customerList().map(guest => guest?.id);
  return { list: fixture.componentInstance, set, tap, ids, root };
}

it('the guest list applies the selection made for its own booking and ignores that of another', async () => {
  const { list, tap, ids, set } = await rooms({ roomCount: 2, policy: { canBookingForOthers: true } });
  const service = TestBed.inject(HotelEmployeeMultipleService);
  await tap('每间需选择1位入住人');
  expect(service.roomCount).toBe(2);
  service.updateSelectedEmployees([lin, zhou]);
  expect(ids()).toEqual(['lin', 'zhou']);
  // Guests who are chosen or edited for another booking form must not change this list.
  service.selectedEmployees = [];
  // This form also opened its page with an empty list. Only the identity of the array tells the
  // two bookings apart, not its content.
  service.updateSelectedEmployees([person('xu', '许')]);
  service.editEmployee = lin;
  // The form last passed an array to the picker, so `editEmployee` can't be the object it
  // remembers, although `lin` has a room here.
  service.updateEditEmployee({ ...lin, projectId: 'theirs' });
  expect(ids()).toEqual(['lin', 'zhou']);
  expect(list.customerList()[0]).not.toMatchObject({ projectId: 'theirs' });
  // No room is empty, so the last one goes, together with `zhou`.
  await set({ roomCount: 1 });
  expect(ids()).toEqual(['lin']);
});

it("the travel approval of a link login can't be changed for its guests", async () => {
  const { set, tap } = await rooms({ policy: { canBookingForOthers: true } });
  const service = TestBed.inject(HotelEmployeeMultipleService);
  // Must be replaced before `useExternalParams` is set, because the effect that fills the rooms
  // then calls it at once.
  vi.spyOn(service, 'fillEmployeeInApproval').mockReturnValue(of([lin]));
  await set({ useExternalParams: true });
  await tap('林明');
  expect(service.editEmployee).toMatchObject(lin);
  expect(service.canChangeApproval).toBe(false);
});

it('shows which data of a guest the organisation requires, also when its policy loads late', async () => {
  const { list, set, tap } = await rooms({ policy: { canBookingForOthers: true } });
  const service = TestBed.inject(HotelEmployeeMultipleService);
  const exempt = person('zhou', '周', { inApprovalWhiteList: true });
  await set({ roomCount: 2 });
  await tap('每间需选择1位入住人');
  service.updateSelectedEmployees([lin, exempt]);
  expect(list.checkCustomers().complete).toBe(true);
  // `lin` lacks both values and gets both messages, joined by a comma. `zhou` is exempt from the
  // approval but still needs a project.
  await set({ policy: { approvalRequired: true, projectRequired: true } });
  expect(list.customerList().map(guest => guest && 'invalidMsg' in guest && guest.invalidMsg)).toEqual([
    '请选择审批单号,请选择项目编号',
    '请选择项目编号',
  ]);
  expect(list.checkCustomers()).toEqual({ complete: false, message: '请完善入住人信息' });
});

it('a user who may not book for others gets the first room, unless the trip is private', async () => {
  const { ids, set, tap, root } = await rooms({ policy: {} });
  // An unknown permission isn't a refusal: the user is filled in only when `canBookingForOthers`
  // is exactly false.
  expect(ids()).toEqual([undefined]);
  const policy = { canBookingForOthers: false };
  await set({ policy });
  expect(ids()).toEqual(['lin']);
  expect(root.querySelector('[aria-label^=移除]')).toBeNull();
  // The switch of trip type clears the room, and private trips aren't filled in advance.
  await set({ isOnBusiness: false, policy: {} });
  expect(ids()).toEqual([undefined]);
  await set({ isOnBusiness: true, policy });
  expect(ids()).toEqual(['lin']);
  // The gateway decides which colleagues the picker page lists.
  await set({ roomCount: 2 });
  await tap('每间需选择1位入住人');
  TestBed.inject(HotelEmployeeMultipleService).updateSelectedEmployees([lin, zhou]);
  expect(ids()).toEqual(['lin', 'zhou']);
});

it('colleagues named in an optional travel approval start with it, also when it loads late', async () => {
  const { ids, list, set, tap } = await rooms({ roomCount: 3, policy: { canBookingForOthers: true } });
  const service = TestBed.inject(HotelEmployeeMultipleService);
  await tap('每间需选择1位入住人');
  service.updateSelectedEmployees([zhou, person('xu', '许')]);
  await set({ optionalApproval: { approvalNo: 'OA-1', travellerIds: ['lin', 'zhou'] } });
  // The late approval leaves the chosen guests in their rooms, and `lin` gets the third room, the
  // only empty one.
  expect(ids()).toEqual(['zhou', 'xu', 'lin']);
  // Gives false for a guest without the property, which keeps this case apart from a number that
  // was emptied to ''.
  const numbers = () => list.customerList().map(guest => guest && 'approvalNo' in guest && guest.approvalNo);
  expect(numbers()).toEqual(['OA-1', false, 'OA-1']);
  // The user removes the approval number of the first guest. The form must not add this number again.
  const guest = { ...zhou, approvalId: '', approvalNo: '' };
  // Opens the editor from this form, without which the edit below would be ignored.
  await tap('周明');
  service.updateEditEmployee(guest);
  expect(numbers()).toEqual(['', false, 'OA-1']);
});

it('an edited private guest keeps the room, and an edited traveller without a room gets none', async () => {
  const { ids, list, tap } = await rooms({ isOnBusiness: false });
  const service = TestBed.inject(HotelTravellerService);
  await tap('请选择入住人');
  service.updateEditEmployee(zhou);
  // The edit arrives, but no room holds this id, so nothing changes.
  expect(ids()).toEqual([undefined]);
  service.updateFrequentTravellers([zhou]);
  // Edits of frequent travellers reach every open form, so no tap on the guest is needed first.
  service.updateEditEmployee({ ...zhou, mobile: '13700137000' });
  expect(list.customerList()).toEqual([{ ...zhou, mobile: '13700137000' }]);
});

it('a guest from the travel approval of a link login gets an empty room, and replaces nobody', async () => {
  // A subject lets the test choose when the approval's guests arrive, and how often.
  const sheet = new Subject<object>();
  const { ids, set } = await rooms({ isOnBusiness: false });
  TestBed.inject(HotelEmployeeMultipleService).fillEmployeeInApproval = () => sheet as never;
  await set({ useExternalParams: true, isOnBusiness: true });
  sheet.next([]);
  expect(ids()).toEqual([undefined]);
  sheet.next([lin]);
  sheet.next([zhou]);
  // `zhou` came when the only room was taken and was dropped.
  expect(ids()).toEqual(['lin']);
});
