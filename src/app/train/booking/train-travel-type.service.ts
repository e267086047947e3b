import { Injectable, computed, signal } from '@angular/core';
import type { TravelType } from '@app/core/constants';

/** Whether the booking is for a business trip or a private one. */
@Injectable() // provided by the route of the booking form
export class TrainTravelTypeService {
  private readonly isBusiness = signal(true);
  private readonly type = computed<TravelType>(() => (this.isBusiness() ? 'OnBusiness' : 'OnPrivate'));

  get isOnBusiness(): boolean {
    return this.isBusiness();
  }
  set isOnBusiness(value: boolean) {
    this.isBusiness.set(value);
  }

  /** Both getters read signals, so templates and `computed` follow a change. */
  get travelType(): TravelType {
    return this.type();
  }
}
