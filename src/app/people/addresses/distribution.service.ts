import { Injectable, signal } from '@angular/core';
import { Observable, Subject } from 'rxjs';
import { onUserChange } from '@app/core/session/user-state';
import type { DeliveryRecord } from '../records';

/** Whether the current booking needs reimbursement vouchers sent by post, and to which address. */
export interface DeliveryState {
  /** The id of the address that the user last confirmed on the delivery page. */
  addressId?: string | null;
  distribution?: DeliveryRecord;
  requireDistribution: boolean;
}

@Injectable({ providedIn: 'root' })
export class DistributionService implements DeliveryState {
  addressId?: string | null;
  private readonly isRequired = signal(false);
  private record?: DeliveryRecord;
  private readonly records = new Subject<DeliveryRecord | undefined>();

  constructor() {
    onUserChange(() => {
      this.setup();
      this.addressId = undefined;
    }, 'account');
  }

  get requireDistribution(): boolean {
    return this.isRequired();
  }

  set requireDistribution(isRequired: boolean) {
    this.isRequired.set(isRequired);
  }

  get distribution(): DeliveryRecord | undefined {
    return this.record;
  }

  set distribution(record: DeliveryRecord | undefined) {
    this.record = record;
    this.records.next(record);
  }

  /** Removes the last booking's delivery address. Called when a new booking starts. */
  setup(): void {
    this.record = undefined;
    this.requireDistribution = false;
  }

  watchDistribution(): Observable<DeliveryRecord | undefined> {
    return this.records.asObservable();
  }
}
