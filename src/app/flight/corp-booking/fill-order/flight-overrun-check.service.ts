/*
 * Reduces the policy check of a trip to a single yes or no, with the details attached only for a
 * yes.
 */
import { Injectable, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { CorpFlightPolicyService } from '@app/policy/corp-product-policy.service';
import type { FlightCheckRequest, FlightTravellerPolicyCheck } from '@app/policy/records';

/**
 * Testing wasOverrun lets TypeScript allow access to overrunInfo.
 */
export type OverrunCheckResult =
  { wasOverrun: false } | { wasOverrun: true; overrunInfo: FlightTravellerPolicyCheck[] };

/** Checks whether a business trip keeps the travel policy. */
@Injectable()
export class FlightOverrunCheckService {
  private readonly policy = inject(CorpFlightPolicyService);

  /**
   * If one of three travellers breaks the policy, overrunInfo still holds all three entries. An
   * empty list counts as no violation.
   */
  checkOverrun(query: FlightCheckRequest): Observable<OverrunCheckResult> {
    return this.policy
      .overrunAsyncValidator(query)
      .pipe(
        map(overrunInfo =>
          overrunInfo.some(({ overrun }) => overrun)
            ? { wasOverrun: true, overrunInfo }
            : { wasOverrun: false },
        ),
      );
  }
}
