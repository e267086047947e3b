import { Injectable, inject, signal } from '@angular/core';
import { Subscription, finalize } from 'rxjs';
import { InsuranceChoice } from '@app/booking/insurance-choice';
import { getLogger } from '@app/core/logging/logger';
import type { TrainInsuranceProduct, TrainInsuranceQuery } from '../../booking-records';
import { TrainOrderInsuranceHttpService } from '../../train-order-insurance-http.service';

/** The insurances on offer, and those that every passenger gets. */
@Injectable() // provided by the fill order
export class TrainInsuranceSelectionService {
  private readonly http = inject(TrainOrderInsuranceHttpService);
  private readonly logger = getLogger('TrainInsuranceSelectionService');
  private readonly choice = new InsuranceChoice<TrainInsuranceProduct>();
  private request = Subscription.EMPTY;

  readonly offered = this.choice.offered;
  readonly selectedInsurances = this.choice.chosen;
  readonly price = this.choice.price;
  readonly requestLines = this.choice.requestLines;
  readonly canModify = signal(false);
  /** Until the offer is known, nobody can tell what the trip costs. */
  readonly isLoading = signal(false);

  /** The last offer goes at once: it was made for another kind of trip. */
  load(query: TrainInsuranceQuery): void {
    this.reset();
    this.isLoading.set(true);
    this.request = this.http
      .queryTrainInsurancesForBooking(query)
      .pipe(finalize(() => this.isLoading.set(false)))
      .subscribe({
        next: offer => {
          this.canModify.set(!!offer?.canModify);
          this.choice.setOffer(offer?.trainInsuranceOptionsForBooking === 'Single' ? offer : undefined);
        },
        error: (error: unknown) => this.logger.warn('queryTrainInsurancesForBooking', error),
      });
  }

  changeInsurance(insurances: readonly TrainInsuranceProduct[]): void {
    this.choice.choose(insurances);
  }

  reset(): void {
    this.request.unsubscribe();
    this.choice.clear();
  }
}
