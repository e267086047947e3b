/*
 * Defines the gateway's requests for budget units as functions held in fields.
 * `BudgetUnitResourceService` calls `getAll` to fill its cache.
 */
import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { BudgetUnitRecord } from './records';

export interface BudgetUnitList {
  budgetUnits?: BudgetUnitRecord[];
  /**
   * Compared with the server's version at the next load. Without it, the stored list never counts
   * as current and is downloaded again.
   */
  version?: number;
}

const path = '/basic-resource/v1/budget-unit/';

@Injectable({ providedIn: 'root' })
export class BudgetUnitHttpService {
  readonly findBudgetsByKeyword = endpoint<BudgetUnitRecord[], { param: string }>(
    path + 'findBudgetsByKeyword',
  );
  readonly getAll = endpoint<BudgetUnitList>(path + 'getAll');

  // Not used by the app, but offered by the gateway:
  readonly batchDelete = endpoint(path + 'batchDelete');
  readonly create = endpoint(path + 'create');
  readonly findByCodeOrName = endpoint(path + 'findByCodeOrName');
  readonly search = endpoint(path + 'search');
}
