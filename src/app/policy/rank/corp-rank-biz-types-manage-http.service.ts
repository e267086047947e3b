import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';

export interface EmployeeRankBizTypes {
  /** The products that the employee's rank may book; absent (or empty text) when nothing is restricted. */
  bizTypes?: string[] | '';
}

const base = '/front/v1/corp/rankBizTypesManage/';

@Injectable({ providedIn: 'root' })
export class CorpRankBizTypesManageHttpService {
  readonly getRankBizTypesForEmployee = endpoint<EmployeeRankBizTypes>(`${base}getRankBizTypesForEmployee`);
  readonly getRankBizTypesByCorpId = endpoint(`${base}getRankBizTypesByCorpId`);
  readonly addRankBizTypesConfig = endpoint(`${base}addRankBizTypesConfig`);
  readonly updateRankBizTypesConfig = endpoint(`${base}updateRankBizTypesConfig`);
  readonly deleteRankBizTypesConfig = endpointWith(`${base}deleteRankBizTypesConfig?configId=`);
}
