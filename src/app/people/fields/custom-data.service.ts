import { Injectable } from '@angular/core';
import type { CustomizeFieldConfig } from '@app/policy/records';
import { CustomField } from './custom-field';

/** The field that a corporation has added to its flight booking form. */
@Injectable({ providedIn: 'root' })
export class CustomDataService extends CustomField {
  /** Sets the name and first text of the corporation's field. Returns whether the user must fill it in. */
  initCustomData(config: CustomizeFieldConfig | null | undefined): boolean {
    this.open(config?.customizeFieldName);
    return !!config?.useCustomizeField && !!config.customizeFieldRequired;
  }
}
