import { inject } from '@angular/core';
import { type Observable, filter, map, merge } from 'rxjs';
import { PeoplePicking } from '@app/booking/people-picking';
import { RouterService } from '@app/core/navigation/router.service';
import type { FrequentTraveller } from '@app/people/records';
import type { PolicyImplementMixed } from '@app/policy/policy-implement';
import { HotelEmployeeMultipleService } from '../guests/hotel-employee-multiple.service';
import { HotelTravellerService } from '../guests/hotel-traveller.service';
import type { HotelBookingGuest, HotelEmployeeGuest } from '../../order-records';

/**
 * Opens the pages on which the user chooses or edits guests, then emits these guests. Must be created in an
 * injection context.
 */
export class GuestPicker {
  private readonly employees = inject(HotelEmployeeMultipleService);
  private readonly travellers = inject(HotelTravellerService);
  private readonly router = inject(RouterService);
  private readonly people = new PeoplePicking();
  /**
   * The guests with which this booking form last opened a page to choose or edit guests. Several forms can be
   * open, in different tabs of the tab bar, and all of them receive the guests that such a page returns.
   * `selectedEmployees` is then the list with which the page was opened. If that isn't this form's own list,
   * the form ignores the guests.
   */
  private passedGuests?: unknown;

  /** The chosen guests, one for each room. */
  readonly picked$: Observable<HotelBookingGuest[]> = merge(
    this.employees.getEmployees().pipe(filter(() => this.employees.selectedEmployees === this.passedGuests)),
    this.travellers
      .getTravellers()
      .pipe(filter(() => this.travellers.selectedTravellers === this.passedGuests)),
  );

  /**
   * Emits a guest after the user has edited them. An edited frequent traveller changes in all open booking
   * forms. The department or project of a colleague changes only in the form that opened the editor.
   */
  readonly edited$: Observable<HotelBookingGuest> = merge(
    this.employees
      .getCurrentEditEmployee()
      .pipe(filter(() => this.employees.editEmployee === this.passedGuests)),
    this.travellers.getEditTraveller(),
  );

  editEmployee(guest: HotelEmployeeGuest, checkInDate: string | undefined, canChangeApproval: boolean): void {
    this.passedGuests = guest;
    Object.assign(this.employees, { editEmployee: guest, checkInDate, canChangeApproval });
    void this.router.navigateForward('customer-editor', true);
  }

  editTraveller(guest: FrequentTraveller): void {
    this.travellers.editTraveller = guest;
    void this.router.navigateForward('hotel-traveller-editor', true);
  }

  pickEmployees(guests: readonly HotelEmployeeGuest[], roomCount: number): void {
    const selectedEmployees = guests.map(guest => ({ ...guest, employeeId: guest.id }));
    this.passedGuests = selectedEmployees;
    Object.assign(this.employees, { selectedEmployees, roomCount });
    void this.router.navigateForward('employee', true);
  }

  pickTravellers(guests: readonly FrequentTraveller[], roomCount: number): void {
    const selectedTravellers = guests.map(guest => ({ ...guest }));
    this.passedGuests = selectedTravellers;
    Object.assign(this.travellers, { selectedTravellers, roomCount });
    void this.router.navigateForward('hotel-traveller-list', true);
  }

  /** Lets the user choose one more traveller of the link login's travel approval. */
  pickFromApproval(
    heldIds: readonly string[],
    policy: Partial<PolicyImplementMixed>,
  ): Observable<HotelEmployeeGuest> {
    return this.people.pickColleagues(heldIds, 'approval-passengers', policy, 'Hotel', 1).pipe(
      filter(([guest]) => !!guest),
      map(([guest]) => guest),
    );
  }
}
