import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';

/** Records carry personal values masked, each with a ciphertext that this service turns into the plain value. */
@Injectable({ providedIn: 'root' })
export class DesensitizationHttpService {
  readonly decrypt = endpoint<string, { ciphertext: string }>('/front/v1/desensitization/decrypt');
}
