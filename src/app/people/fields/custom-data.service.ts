import { Injectable } from '@angular/core';
import type { CustomizeFieldConfig } from '@app/policy/records';
import { CustomField } from './custom-field';

/** The field that a corporation has added to its flight booking form. */
@Injectable({ providedIn: 'root' })
export class CustomDataService extends CustomField {
  /** Prepares the page on which the user edits the field. Returns whether the user must fill in the field. */
  initCustomData(config: CustomizeFieldConfig | null | undefined): boolean {
    this.open(config?.customizeFieldName);
    return !!config?.useCustomizeField && !!config.customizeFieldRequired;
  }
}
