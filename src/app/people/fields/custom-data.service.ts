import { Injectable } from '@angular/core';
import type { CustomizeFieldConfig } from '@app/policy/records';
import { CustomField } from './custom-field';

/** The custom field of flight bookings. */
@Injectable({ providedIn: 'root' })
export class CustomDataService extends CustomField {
  /** Returns whether the field is required. */
  initCustomData(config: CustomizeFieldConfig | null | undefined): boolean {
    this.open(config?.customizeFieldName);
    return !!config?.useCustomizeField && !!config.customizeFieldRequired;
  }
}
