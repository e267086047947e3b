import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { ResourceVersionInfo } from './records';

@Injectable({ providedIn: 'root' })
export class ResourceVersionHttpService {
  readonly getByName = endpointWith<ResourceVersionInfo>('/v1/resource-version/getVersion?name=');

  // Not used by the app, but offered by the gateway:
  readonly getAll = endpoint<ResourceVersionInfo[]>('/v1/resource-version/all');
}
