import { Injectable } from '@angular/core';
import type { CustomizeFieldConfig } from '@app/policy/records';
import { CustomField } from './custom-field';

/** The field that an organisation has added to its flight booking form. */
@Injectable({ providedIn: 'root' })
export class CustomDataService extends CustomField {
  /**
   * Takes the field's name from the organisation's settings. If the user's last booking had a field with this
   * name, its text is suggested again. Returns whether the user must fill in the field.
   */
  initCustomData(config: CustomizeFieldConfig | null | undefined): boolean {
    this.suggestLastText(config?.customizeFieldName);
    return !!config?.useCustomizeField && !!config.customizeFieldRequired;
  }
}
