import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';

export interface EmployeeRankBizTypes {
  /** The products that employees of this rank may book. All products if absent or "", none if []. */
  bizTypes?: string[] | '';
}

const base = '/front/v1/corp/rankBizTypesManage/';

@Injectable({ providedIn: 'root' })
export class CorpRankBizTypesManageHttpService {
  readonly getRankBizTypesForEmployee = endpoint<EmployeeRankBizTypes>(`${base}getRankBizTypesForEmployee`);

  // Not used by the app, but offered by the gateway:
  readonly getRankBizTypesByCorpId = endpoint(`${base}getRankBizTypesByCorpId`);
  readonly addRankBizTypesConfig = endpoint(`${base}addRankBizTypesConfig`);
  readonly updateRankBizTypesConfig = endpoint(`${base}updateRankBizTypesConfig`);
  readonly deleteRankBizTypesConfig = endpointWith(`${base}deleteRankBizTypesConfig?configId=`);
}
