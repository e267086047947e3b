/*
 * Offers the corporation requests of the gateway as callable fields.
 */
import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';

@Injectable({ providedIn: 'root' })
export class CorporationHttpService {
  /**
   * The answer can be null and the unit code can be absent, so check both before use.
   */
  readonly getCorpBaseInfo = endpoint<{ budgetUnitCode?: string } | null>(
    '/front/v1/corporation/getCorpBaseInfo',
  );

  // Not used by the app, but offered by the gateway:
  readonly getCorpFlightStandardRequirement = endpoint(
    '/front/v1/corporation/getCorpFlightStandardRequirement',
  );
  readonly updateCorpBaseInfo = endpoint('/front/v1/corporation/updateCorpBaseInfo');
}
