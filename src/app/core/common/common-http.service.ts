/*
 * Declares the gateway requests under one common path as ready-made functions, which other
 * services such as `CommonInfoService` call and subscribe to.
 */
import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '../http/endpoint';
import type { CorpServiceNumbers, ServerTime, UpdateOperation } from './records';

/**
 * Ends in a slash because the names are appended as they are, giving for example
 * "/front/v1/common/getServerDateTime".
 */
const base = '/front/v1/common/';

@Injectable({ providedIn: 'root' })
export class CommonHttpService {
  /**
   * The type arguments exist at compile time only, so nothing here notices a response of another
   * shape.
   */
  readonly getAppUpdateOperation = endpoint<UpdateOperation, { version: string }>(
    `${base}getAppUpdateOperation`,
  );
  readonly getBaiduMapInitScript = endpoint<string>(`${base}getBaiduMapInitScript`);
  readonly getCommonInfoAllCorpType = endpoint<CorpServiceNumbers>(`${base}getCommonInfoAllCorpType`);
  readonly getServerDateTime = endpoint<ServerTime>(`${base}getServerDateTime`);

  // Not used by the app, but offered by the gateway:
  readonly commonInfoByCorpType = endpointWith(`${base}commonInfoByCorpType?corpType=`);
  readonly getCommonInfo = endpoint(`${base}getAppCommonInfo`);
  readonly getAppHotUpdateInfo = endpoint(`${base}getAppHotUpdateInfo`);
  readonly getAppUpdateInfo = endpoint(`${base}getAppUpdateInfo`);
  readonly getWebDomainInfo = endpoint(`${base}getWebDomainInfo`);
}
