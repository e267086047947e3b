import { Injectable, inject, signal } from '@angular/core';
import { map } from 'rxjs';
import { InsuranceChoice } from '@app/booking/insurance-choice';
import type { TrainInsuranceProduct, TrainInsuranceQuery } from '../../booking-records';
import { TrainOrderInsuranceHttpService } from '../../train-order-insurance-http.service';

/** The insurances that the booking form offers, and the chosen ones, which are bought for every passenger. */
@Injectable() // provided by the page
export class TrainInsuranceSelectionService extends InsuranceChoice<TrainInsuranceProduct> {
  private readonly http = inject(TrainOrderInsuranceHttpService);
  readonly canModify = signal(false);

  setup(query: TrainInsuranceQuery): void {
    const offer$ = this.http.queryTrainInsurancesForBooking(query).pipe(
      map(offer => {
        this.canModify.set(!!offer?.canModify);
        return offer?.trainInsuranceOptionsForBooking === 'Single' ? offer : undefined;
      }),
    );
    this.load(offer$);
  }
}
