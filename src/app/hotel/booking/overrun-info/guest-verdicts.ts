import { DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { CorpHotelPolicyService } from '@app/policy/corp-product-policy.service';
import type { HotelCheckRequest, HotelTravellerPolicyCheck } from '@app/policy/records';
import type { HotelEmployeeGuest } from '../../order-records';

type Verdict = HotelTravellerPolicyCheck | 'asking' | 'failed';
type Stay = Pick<HotelCheckRequest, 'cityCode' | 'days' | 'totalRoomFee'>;

/**
 * Checks for each guest whether the travel policy allows the price of the room. The result can depend on the
 * guest's project, so a guest with another project is checked again. Must be created in an injection context.
 */
export class GuestPolicyChecks {
  private readonly logger = getLogger('HotelOverrunInfoComponent');
  private readonly policy = inject(CorpHotelPolicyService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly known = signal<ReadonlyMap<string, Verdict>>(new Map());

  /** The result of the guest's policy check. Undefined until the check has finished. */
  of(guest: HotelEmployeeGuest): HotelTravellerPolicyCheck | undefined {
    const verdict = this.known().get(keyOf(guest));
    return typeof verdict === 'object' ? verdict : undefined;
  }

  isAsking(guest: HotelEmployeeGuest): boolean {
    return this.known().get(keyOf(guest)) === 'asking';
  }

  /** Checks the guests that have no result yet. With `again`, also repeats checks whose request failed. */
  ask(guests: readonly HotelEmployeeGuest[], stay: Stay, again = false): void {
    for (const guest of guests) {
      const verdict = this.known().get(keyOf(guest));
      if (verdict && !(again && verdict === 'failed')) continue;
      this.note(guest, 'asking');
      this.policy
        .overrunAsyncValidator({
          guest: { projectId: guest.projectId, employeeId: guest.id },
          travelType: 'OnBusiness',
          ...stay,
        })
        .pipe(takeUntilDestroyed(this.destroyRef))
        .subscribe({
          next: answer => this.note(guest, answer ?? {}),
          error: (error: unknown) => {
            BusinessErrorHandler.handleError(error, 'overrunAsyncValidator', this.logger);
            this.note(guest, 'failed');
          },
        });
    }
  }

  private note(guest: HotelEmployeeGuest, verdict: Verdict): void {
    this.known.update(known => new Map(known).set(keyOf(guest), verdict));
  }
}

const keyOf = ({ id, projectId = '' }: HotelEmployeeGuest): string => `${id} ${projectId}`;
