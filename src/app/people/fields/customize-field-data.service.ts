import { Injectable } from '@angular/core';
import type { CustomizeFieldConfig } from '@app/policy/records';
import { CustomField } from './custom-field';

/** The custom field of train and hotel bookings. */
@Injectable({ providedIn: 'root' })
export class CustomizeFieldDataService extends CustomField {
  initCustomData(config: CustomizeFieldConfig | null | undefined): void {
    this.open(config?.customizeFieldName);
  }
}
