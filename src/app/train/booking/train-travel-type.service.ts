import { Injectable, computed, signal } from '@angular/core';
import type { TravelType } from '@app/core/constants';

/** Whom a booking is for: the company or the traveller. */
@Injectable() // provided by the fill order: each visit starts fresh
export class TrainTravelTypeService {
  private readonly isBusiness = signal(true);
  private readonly type = computed<TravelType>(() => (this.isBusiness() ? 'OnBusiness' : 'OnPrivate'));

  get isOnBusiness(): boolean {
    return this.isBusiness();
  }
  set isOnBusiness(value: boolean) {
    this.isBusiness.set(value);
  }

  /** Read in a template or a `computed`, both follow a change. */
  get travelType(): TravelType {
    return this.type();
  }
}
