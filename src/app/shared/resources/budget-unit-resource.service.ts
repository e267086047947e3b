/*
 * Offers budget units from two sources: the full list, which the base class caches on the device,
 * and the units related to the user, which are requested through the booking service and bypass
 * that cache.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { ResourceCacheKeys } from '@app/core/constants/cache-keys';
import { FlightBookingForGpHttpService } from '@app/flight/gov-booking/flight-booking-for-gp-http.service';
import { BasicResourceService } from './basic-resource.service';
import { BudgetUnitHttpService } from './budget-unit-http.service';
import type { BudgetUnitList } from './budget-unit-http.service';
import type { BudgetUnitRecord } from './records';

@Injectable({ providedIn: 'root' })
export class BudgetUnitResourceService extends BasicResourceService<BudgetUnitList> {
  private readonly http = inject(BudgetUnitHttpService);
  private readonly bookingHttp = inject(FlightBookingForGpHttpService);
  readonly resourceName = 'budgetUnit';
  readonly cacheKey = ResourceCacheKeys.budgetUnit;

  /** The paying units that are related to the user's organisation. Each subscriber sends a new request. */
  get relativeBudgets$(): Observable<BudgetUnitRecord[]> {
    return this.bookingHttp.findRelatedBudgetUnits();
  }

  /**
   * Called by the base class for a download. The response is stored whole, so its `version` is
   * kept along with the units.
   */
  getResourceByHttp(): Observable<BudgetUnitList> {
    return this.http.getAll();
  }

  /**
   * Starts a load if no list is in memory yet. The Observable stays open and emits again after
   * later loads.
   */
  getAllBudgets(): Observable<BudgetUnitRecord[]> {
    return this.listOf('budgetUnits');
  }

  /**
   * Emits an empty text for an unknown code, and also for a unit without a name, so callers can't
   * tell the two apart.
   */
  getBudgetCnName(code: string): Observable<string> {
    return this.getAllBudgets().pipe(map(units => units.find(unit => unit.code === code)?.name ?? ''));
  }
}
