import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';

/**
 * Requests the full text of a masked value, such as a phone number. `ciphertext` comes with the masked value.
 */
@Injectable({ providedIn: 'root' })
export class DesensitizationHttpService {
  readonly decrypt = endpoint<string, { ciphertext: string }>('/front/v1/desensitization/decrypt');
}
