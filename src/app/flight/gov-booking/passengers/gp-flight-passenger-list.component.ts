/*
 * Lets a government user choose the passengers of a business trip by name and shows the chosen
 * ones as cards. The constructor loads the names once, from a source that depends on the booking's
 * context. A tap on a name removes that passenger, or loads the colleague's full record and hands
 * it to the picking service. The passengers are kept in a service from outside this component,
 * while the ids of records still loading are in the picking service, which is created anew with
 * each list.
 */
import { Component, DestroyRef, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize, of, switchMap, take } from 'rxjs';
import { EmployeeLoginInfoService } from '@app/approval/employee-login-info.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { GpEmployeeManageHttpService } from '@app/people/colleagues/employee-manage-http.service';
import type { TravelEmployee } from '@app/people/records';
import { PassengerPickingService } from '../../booking/fill-order/passenger-picking.service';
import { GpFlightFillOrderPassengerService } from './gp-flight-fill-order-passenger.service';
import { GpFlightPassengerInfoComponent } from './gp-flight-passenger-info.component';
import { PassengerShortcutsComponent } from './passenger-shortcuts.component';

/** The passengers in the booking form of a government user's business trip. */
@Component({
  selector: 'app-flight-passenger-list',
  imports: [GpFlightPassengerInfoComponent, PassengerShortcutsComponent],
  template: `
    @if (picking.canBookingForOthers()) {
      <app-passenger-shortcuts
        [people]="frequentEmployees()"
        [selectedIds]="selectedIds()"
        (pick)="selectPassenger($event)"
        (add)="addTraveler()"
      />
    }
    @for (passenger of picking.selectedPassengers(); track passenger.id ?? $index) {
      <app-gp-passenger-info
        [passenger]="passenger"
        [problem]="passenger.errorMsg"
        [canDelete]="picking.canDelete(passenger)"
        (remove)="picking.removeTraveler(passenger, $index)"
        (edit)="picking.editTravelInfo(passenger)"
      />
    }
  `,
  styleUrl: './passenger-cards.scss',
  host: { class: 'mvr-group' },
  providers: [PassengerPickingService],
})
export class GpFlightPassengerListComponent {
  protected readonly picking = inject(PassengerPickingService);
  private readonly passengers = inject(GpFlightFillOrderPassengerService);
  private readonly employees = inject(GpEmployeeManageHttpService);
  private readonly login = inject(EmployeeLoginInfoService);
  /**
   * selectPassenger runs on a tap, outside an injection context, so takeUntilDestroyed must be
   * given this reference there.
   */
  private readonly destroyRef = inject(DestroyRef);
  private readonly logger = getLogger('GpFlightPassengerListComponent');

  /**
   * Undefined makes the shortcuts show placeholders. An empty list means that loading has ended
   * with nobody to offer.
   */
  protected readonly frequentEmployees = signal<readonly TravelEmployee[] | undefined>(undefined);
  /**
   * Chosen passengers come first, so an index found among them is also their index in the
   * passenger list: with passengers 7 and 9 chosen and 4 still loading, id 9 gives 1.
   */
  protected readonly selectedIds = computed(() => [
    ...this.passengers.selectedPassengers().map(({ id }) => id),
    ...this.picking.awaitedIds(),
  ]);

  /**
   * The context is read here, not watched, so it must be set before this component is created.
   */
  constructor() {
    this.getFrequentPassenger()
      .pipe(takeUntilDestroyed())
      .subscribe({
        next: employees => this.frequentEmployees.set(employees ?? []),
        error: (error: unknown) => {
          this.logger.warn('getFrequentPassenger', error);
          // Ends the placeholders after a failure too, so that the user can still reach the add
          // button.
          this.frequentEmployees.set([]);
        },
      });
  }

  /** The travellers of an approval from the sign-in link can be added without a limit. */
  protected addTraveler(): void {
    // This branch skips the check for free seats. A tap on a name does not: selectPassenger asks
    // hasRoom for these travellers as well.
    if (this.passengers.context().useExternalParams) this.picking.openPicker();
    else this.picking.addTraveler();
  }

  protected selectPassenger(employee: TravelEmployee): void {
    // This comes before the check for room, so that a passenger can be removed when the flight is
    // full.
    const index = this.selectedIds().indexOf(employee.id);
    if (index >= 0) return this.passengers.removePassenger(index);
    if (!this.picking.hasRoom()) return;
    const { awaitedIds } = this.picking;
    // The name is shown as selected while its record loads, and a second tap finds the id and
    // starts no second request. The finalize below takes the id out again on success, on failure
    // and when the component is destroyed.
    awaitedIds.update(ids => [...ids, employee.id]);
    this.employees
      .getEmployeeForTravelInfo(employee.id)
      .pipe(
        finalize(() => awaitedIds.update(ids => ids.filter(id => id !== employee.id))),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        // `record`, which has just loaded, contains no travel approval. If the user signed in with one, its
        // number is in `employee`.
        next: record => {
          const { approvalId, approvalNo } = employee;
          this.picking.addEmployees([approvalNo ? { ...record, approvalId, approvalNo } : record]);
        },
        error: (error: unknown) => BusinessErrorHandler.handleError(error, 'selectPassenger', this.logger),
      });
  }

  private getFrequentPassenger() {
    const { useExternalParams, isOnBusiness } = this.passengers.context();
    // The user can't book private trips for colleagues.
    if (!isOnBusiness) return of([]);
    // Without an approval from the sign-in link, the user's frequent colleagues are offered.
    // Otherwise the names come from the approval, or are empty if there is no sign-in information.
    if (!useExternalParams) return this.employees.getFrequentEmployee();
    return this.login.getInfo('Flight').pipe(
      take(1),
      switchMap(info => (info ? this.login.getEmployeeListInApprovalSheet(info) : of([]))),
    );
  }
}
