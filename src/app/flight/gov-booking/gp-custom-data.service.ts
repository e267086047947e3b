import { Injectable } from '@angular/core';
import { CustomDataService } from '@app/people/fields/custom-data.service';
import type { CustomizeFieldConfig } from '@app/policy/records';

/** The custom field of government bookings. Its editor starts with the text from the travel policy. */
@Injectable()
export class GpCustomDataService extends CustomDataService {
  override initCustomData(config: CustomizeFieldConfig | null | undefined): boolean {
    const isRequired = super.initCustomData(config);
    if (config?.customizeFieldData) this.customizeData = config.customizeFieldData;
    return isRequired;
  }
}
