import { Injectable } from '@angular/core';
import { CustomDataService } from '@app/people/fields/custom-data.service';
import type { CustomizeFieldConfig } from '@app/policy/records';

/**
 * The text field that a government unit has added to its booking form. In each booking, its editor opens with
 * the text that the unit has set for it, or empty.
 */
@Injectable()
export class GpCustomDataService extends CustomDataService {
  override initCustomData(config: CustomizeFieldConfig | null | undefined): boolean {
    const isRequired = super.initCustomData(config);
    this.customizeData = config?.customizeFieldData ?? '';
    return isRequired;
  }
}
