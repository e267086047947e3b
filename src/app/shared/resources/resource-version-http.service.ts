import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { ResourceVersionInfo } from './records';

@Injectable({ providedIn: 'root' })
export class ResourceVersionHttpService {
  readonly getAll = endpoint<ResourceVersionInfo[]>('/v1/resource-version/all');
  readonly getByName = endpointWith<ResourceVersionInfo>('/v1/resource-version/getVersion?name=');
}
