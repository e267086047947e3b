import { Injectable, computed, signal } from '@angular/core';
import type { TravelType } from '@app/core/constants';

/** Stores whether the booking is for a business trip or a private one. */
@Injectable() // provided by the page
export class TrainTravelTypeService {
  private readonly isBusiness = signal(true);
  private readonly type = computed<TravelType>(() => (this.isBusiness() ? 'OnBusiness' : 'OnPrivate'));

  get isOnBusiness(): boolean {
    return this.isBusiness();
  }
  set isOnBusiness(value: boolean) {
    this.isBusiness.set(value);
  }

  /** The travel type as the gateway names it. Templates and `computed` that use it update when it changes. */
  get travelType(): TravelType {
    return this.type();
  }
}
