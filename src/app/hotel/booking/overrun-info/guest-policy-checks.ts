import { DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { CorpHotelPolicyService } from '@app/policy/corp-product-policy.service';
import type { HotelCheckRequest, HotelTravellerPolicyCheck } from '@app/policy/records';
import type { HotelEmployeeGuest } from '../../order-records';

type CheckState = HotelTravellerPolicyCheck | 'checking' | 'failed';
type Stay = Pick<HotelCheckRequest, 'cityCode' | 'days' | 'totalRoomFee'>;

/**
 * Checks for each guest whether the travel policy allows the price of the room. The result can depend on the
 * guest's project, so a guest with another project is checked again. Must be created in an injection context.
 */
export class GuestPolicyChecks {
  private readonly logger = getLogger('HotelOverrunInfoComponent');
  private readonly policy = inject(CorpHotelPolicyService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly states = signal<ReadonlyMap<string, CheckState>>(new Map());

  /** The result of the guest's policy check. Undefined until the check has finished. */
  of(guest: HotelEmployeeGuest): HotelTravellerPolicyCheck | undefined {
    const state = this.states().get(keyOf(guest));
    return typeof state === 'object' ? state : undefined;
  }

  isChecking(guest: HotelEmployeeGuest): boolean {
    return this.states().get(keyOf(guest)) === 'checking';
  }

  /** Checks the guests that have no result yet. With `again`, also repeats checks whose request failed. */
  check(guests: readonly HotelEmployeeGuest[], stay: Stay, again = false): void {
    for (const guest of guests) {
      const state = this.states().get(keyOf(guest));
      if (state && !(again && state === 'failed')) continue;
      this.setState(guest, 'checking');
      this.policy
        .overrunAsyncValidator({
          guest: { projectId: guest.projectId, employeeId: guest.id },
          travelType: 'OnBusiness',
          ...stay,
        })
        .pipe(takeUntilDestroyed(this.destroyRef))
        .subscribe({
          next: answer => this.setState(guest, answer ?? {}),
          error: (error: unknown) => {
            BusinessErrorHandler.handleError(error, 'overrunAsyncValidator', this.logger);
            this.setState(guest, 'failed');
          },
        });
    }
  }

  private setState(guest: HotelEmployeeGuest, state: CheckState): void {
    this.states.update(states => new Map(states).set(keyOf(guest), state));
  }
}

const keyOf = ({ id, projectId = '' }: HotelEmployeeGuest): string => `${id} ${projectId}`;
