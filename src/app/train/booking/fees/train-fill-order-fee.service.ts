import { Injectable, computed, inject, signal } from '@angular/core';
import { type Observable, defer, finalize, tap } from 'rxjs';
import { loadServiceFee } from '@app/booking/service-fee';
import { getLogger } from '@app/core/logging/logger';
import type { TrainChangeFeeRequest, TrainOperationFeeInfo } from '../../booking-records';
import { TrainFeeQueryHttpService } from '../../train-fee-query-http.service';
import { TrainTravelTypeService } from '../train-travel-type.service';

/** Loads the service fee of a booking and the fees of a ticket change. */
@Injectable() // provided by the page
export class TrainFillOrderFeeService {
  private readonly logger = getLogger('TrainFillOrderFeeService');
  private readonly http = inject(TrainFeeQueryHttpService);
  private readonly travelType = inject(TrainTravelTypeService);
  private readonly loadedFee = signal<number | undefined>(undefined);

  /** Service fee for one passenger; undefined until it has loaded. Private trips have no service fee. */
  readonly serviceFee = computed(() => (this.travelType.isOnBusiness ? this.loadedFee() : 0));
  /** True while the submit button waits for the service fee. */
  readonly isLoading = signal(false);
  readonly changeFeeInfo = signal<TrainOperationFeeInfo | undefined>(undefined);

  queryBookingServiceFee(): Observable<number> {
    return loadServiceFee(options => this.http.getBookingServiceFee(undefined, undefined, options)).pipe(
      tap(fee => this.loadedFee.set(fee)),
    );
  }

  /** Loads the service fee again after the first request has failed. Shows no error if this fails, too. */
  loadMissing(): void {
    if (this.isLoading()) return;
    this.isLoading.set(true);
    this.queryBookingServiceFee()
      .pipe(finalize(() => this.isLoading.set(false)))
      .subscribe({ error: (error: unknown) => this.logger.warn('loadMissing', error) });
  }

  getChangeFee(request: TrainChangeFeeRequest): Observable<TrainOperationFeeInfo> {
    return defer(() => this.http.getChangeFee(request)).pipe(tap(info => this.changeFeeInfo.set(info)));
  }
}
