import { Injectable } from '@angular/core';
import type { CustomizeFieldConfig } from '@app/policy/records';
import { CustomField } from './custom-field';

/** The field that a corporation has added to its train and hotel booking forms. */
@Injectable({ providedIn: 'root' })
export class CustomizeFieldDataService extends CustomField {
  initCustomData(config: CustomizeFieldConfig | null | undefined): void {
    this.open(config?.customizeFieldName);
  }
}
