import { Injectable } from '@angular/core';
import type { CustomizeFieldConfig } from '@app/policy/records';
import { CustomField } from './custom-field';

/** The field that an organisation has added to its booking forms for trains and hotels abroad. */
@Injectable({ providedIn: 'root' })
export class CustomizeFieldDataService extends CustomField {
  initCustomData(config: CustomizeFieldConfig | null | undefined): void {
    this.suggestLastText(config?.customizeFieldName);
  }
}
