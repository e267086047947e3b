import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';

/** Turns the ciphertext that comes with a masked personal value into the plain value. */
@Injectable({ providedIn: 'root' })
export class DesensitizationHttpService {
  readonly decrypt = endpoint<string, { ciphertext: string }>('/front/v1/desensitization/decrypt');
}
