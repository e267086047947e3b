/*
 * Ties the page's insurance selection to the shared selector, and loads a new offer whenever the
 * travel type or the ticket price changes. The user's choices go straight into the selection
 * service, so this component keeps no copy of them.
 */
import { Component, effect, inject, input, untracked } from '@angular/core';
import { InsuranceSelectorComponent } from '@app/booking/insurance/insurance-selector.component';
import { RouterService } from '@app/core/navigation/router.service';
import type { TrainInsuranceProduct } from '../../booking-records';
import { TrainInsuranceSelectionService } from './train-insurance-selection.service';

/** Section of the booking form in which the user chooses insurances. */
@Component({
  selector: 'app-train-insurances',
  imports: [InsuranceSelectorComponent],
  template: `
    <app-insurance-selector
      hasPages
      [count]="passengerCount()"
      [insurances]="selection.offered()"
      [selected]="selection.chosen()"
      [canEdit]="selection.canModify()"
      (changeCheck)="selection.choose($event)"
      (openPage)="gotoInsuranceDetail($event)"
    />
  `,
})
export class TrainInsurancesComponent {
  readonly passengerCount = input(0);
  readonly isOnBusiness = input(true);
  readonly ticketPrice = input(0);

  protected readonly selection = inject(TrainInsuranceSelectionService);
  private readonly router = inject(RouterService);

  constructor() {
    effect(() => {
      const query = {
        travelType: this.isOnBusiness() ? ('OnBusiness' as const) : ('OnPrivate' as const),
        ticketPrice: this.ticketPrice(),
      };
      // Signals that `setup` reads must not become dependencies of this effect, or a change to
      // them would load the offer again. A new passenger count doesn't reload it either, because
      // the query has no count.
      untracked(() => this.selection.setup(query));
    });
  }

  protected gotoInsuranceDetail({ code }: TrainInsuranceProduct): void {
    // These are the values at the time of the tap.
    const queryParams = {
      code,
      buyCompulsively: false,
      count: this.passengerCount(),
      isOnBusiness: this.isOnBusiness(),
    };
    void this.router.push('insurance-info', { queryParams });
  }
}
