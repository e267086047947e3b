import { DestroyRef, Injectable, computed, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { PeoplePicking } from '@app/booking/people-picking';
import { PassengerType } from '@app/core/constants/api-enums';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import type { TravelEmployee } from '@app/people/records';
import type { OrganisationPassenger } from '../../shared/booking-records';
import { passengerKindsOf } from '../passenger-rules';
import { FlightPassengerEditService } from './flight-passenger-edit.service';
import { PassengerBlock } from './passenger-block';
import { OrganisationPassengers } from './organisation-passengers';

const refusals: Record<string, string> = {
  [PassengerType.Child]: '该舱位不能选择儿童票',
  [PassengerType.Infant]: '该舱位不能选择婴儿票',
};

/** Adds, edits and removes the passengers of an organisation's booking. */
@Injectable() // provided by the passenger lists
export class PassengerPickingService extends PassengerBlock {
  private readonly passengers = inject(OrganisationPassengers);
  private readonly edits = inject(FlightPassengerEditService);
  private readonly picking = new PeoplePicking();
  private readonly router = inject(RouterService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly pageUrl = this.router.getCurrentUrl();
  private readonly user = toSignal(inject(AuthService).loginUserInfo);

  readonly canBookingForOthers = computed(() => !this.passengers.isSelfBookingOnly());
  readonly selectedPassengers = this.passengers.selectedPassengers;

  constructor() {
    super();
    this.edits
      .watchPassengerChange()
      .pipe(takeUntilDestroyed())
      .subscribe(passenger =>
        this.fitting([passenger]).forEach(one => this.passengers.updatePassengerInfo(one)),
      );
  }

  /**
   * Whether the user can remove the passenger. Users who may book only for themselves can remove their colleagues,
   * whom the form takes over from a failed booking.
   */
  canDelete({ id }: OrganisationPassenger): boolean {
    if (this.canBookingForOthers()) return true;
    return this.selectedPassengers().length > 1 && id !== this.user()?.id;
  }

  addEmployees(employees: readonly TravelEmployee[]): void {
    this.passengers.addPassenger(this.fitting(employees));
  }

  addTraveler(): void {
    if (this.hasRoom()) this.openPicker();
  }

  /** Opens the page on which the user chooses passengers: colleagues, travellers, or those of the approval. */
  openPicker(): void {
    const selected = this.passengers.selectedPassengers();
    const { isOnBusiness, useExternalParams, config } = this.passengers.context();
    const heldIds = selected.map(({ id }) => id ?? '');
    if (useExternalParams || isOnBusiness) {
      this.picking
        .pickColleagues(heldIds, useExternalParams ? 'passenger-list' : 'employee-list', config, 'Flight')
        .subscribe(picked => this.addEmployees(picked));
    } else {
      const maxSelect = this.freeSeats();
      this.picking
        .pickTravellers(heldIds, 'frequent-travellers', { from: 'fill-order', isFlight: true, maxSelect })
        .subscribe(picked => this.passengers.addFrequnceTraveller(this.fitting(picked)));
    }
  }

  editTravelInfo(passenger: OrganisationPassenger): void {
    const context = this.passengers.context();
    const { config, departureDate, lastDay, priceSources, isOnBusiness, useExternalParams } = context;
    this.edits.setup(
      config,
      departureDate,
      priceSources,
      passenger,
      isOnBusiness,
      useExternalParams,
      lastDay,
    );
    void this.router.push('passenger-editor');
  }

  /** Leaves out children and infants if the chosen cabin has no fare for them. */
  private fitting<Person extends { birthday?: string }>(people: readonly Person[]): Person[] {
    const unavailable: readonly string[] = this.fees.unavaliablePassengerTypes();
    const kindOf = ({ birthday }: Person) =>
      passengerKindsOf(birthday, this.passengers.context().departureDate).passengerType;
    const refused = new Set(people.map(kindOf).filter(kind => unavailable.includes(kind)));
    if (refused.size) {
      const message = [...refused].map(kind => refusals[kind]).join(',');
      void this.showMessage(message);
    }
    return people.filter(person => !refused.has(kindOf(person)));
  }

  /**
   * Shows the alert after the user has returned to the booking form, since each navigation closes the alerts.
   */
  private async showMessage(message: string): Promise<void> {
    await this.router.whenPageOpen(url => url === this.pageUrl);
    if (!this.destroyRef.destroyed) await this.alert.showAlertWithSingleButton({ message });
  }
}
