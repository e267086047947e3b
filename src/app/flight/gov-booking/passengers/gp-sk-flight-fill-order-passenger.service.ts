import { Injectable } from '@angular/core';
import { gpSkAddTravellerCacheKey } from '@app/core/constants/storage-keys';
import type { GpIdentityVerifyItem, GpSkFlightPassenger } from '../../shared/booking-records';
import { FillOrderPassengers, type CachedPassenger } from '../../booking/fill-order/fill-order-passengers';
import { type GpSkTraveller, checkedGpSkPassenger, gpSkPassengerOf } from './gp-sk-passenger';
import { withIdentityAnswers } from './identity-answers';

/** The passengers of a government user's private trip. */
@Injectable()
export class GpSkFlightFillOrderPassengerService extends FillOrderPassengers<GpSkFlightPassenger> {
  protected readonly cacheKey = gpSkAddTravellerCacheKey;

  /** Adds a traveller as a passenger. If the traveller is one already, updates the passenger. */
  updatePassenger(traveller: GpSkTraveller): void {
    this.selection.replace(this.check(gpSkPassengerOf(traveller, this.context().lastDay)));
  }

  /** Updates the passenger of a traveller. Does nothing if the traveller is not a passenger. */
  refreshPassenger(traveller: GpSkTraveller): void {
    if (this.selectedPassengers().some(({ id }) => id === traveller.id)) this.updatePassenger(traveller);
  }

  isAllPassengerOk(): boolean {
    return this.selectedPassengers().every(({ errors }) => !errors);
  }

  updatePassengerVerifyStatus(answers: readonly (GpIdentityVerifyItem | null)[]): void {
    this.selection.set(withIdentityAnswers(this.selectedPassengers(), answers));
  }

  protected adopt({ employeeDocs, ...kept }: CachedPassenger): GpSkFlightPassenger {
    const own: CachedPassenger = { ...kept, errorMsg: undefined, inValidDocMsg: undefined };
    return { ...own, docs: kept.docs ?? employeeDocs };
  }

  protected check(passenger: GpSkFlightPassenger): GpSkFlightPassenger {
    return checkedGpSkPassenger(passenger, this.context());
  }
}
