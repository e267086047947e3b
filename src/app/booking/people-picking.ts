import { DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { Params } from '@angular/router';
import { type Observable, Subject, defer, map, merge, takeUntil, takeWhile } from 'rxjs';
import type { BizType } from '@app/core/constants';
import { RouterService } from '@app/core/navigation/router.service';
import { EmployeePickerService } from '@app/people/colleagues/employee-picker.service';
import type { FrequentTraveller, TravelEmployee } from '@app/people/records';
import { TravellerService } from '@app/people/travellers/traveller.service';

/**
 * Opens the pages on which the user chooses colleagues or frequent travellers, and emits the chosen people.
 * Two bookings may be open in two tabs of the tab bar: only the booking that opened the page gets the people.
 *
 * A page opens when the caller subscribes. The next call of a method ends the earlier subscription. Must be
 * created in the injection context of the component that lists the passengers.
 */
export class PeoplePicking {
  private readonly picker = inject(EmployeePickerService);
  private readonly travellers = inject(TravellerService);
  private readonly router = inject(RouterService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly pageOpened = new Subject<void>();

  /** Emits the colleagues that the user chooses, or creates, on the page at `path`. */
  pickColleagues(
    heldIds: readonly string[],
    path: string,
    policy: object,
    bizType: BizType,
    maxSelection?: number,
  ): Observable<TravelEmployee[]> {
    const { picker } = this;
    return this.pick(
      heldIds,
      held => {
        picker.setup(held, policy, bizType, false, maxSelection);
        void this.router.push(path);
      },
      merge(picker.employees$, picker.add$.pipe(map(added => [added]))),
      () => picker.ignoreIds,
    );
  }

  /** Emits the frequent travellers that the user chooses on the page at `path`, which reads `queryParams`. */
  pickTravellers(
    heldIds: readonly string[],
    path: string,
    queryParams: Params,
  ): Observable<FrequentTraveller[]> {
    const { travellers } = this;
    return this.pick(
      heldIds,
      held => {
        travellers.updateAddedTraveller(held);
        void this.router.push(path, { queryParams });
      },
      travellers.getTraveller(),
      () => travellers.addedTravllerIds,
    );
  }

  /**
   * Opens the page with the colleagues or travellers, and emits those that the user chooses there. Completes
   * if another booking opens the same page later: the chosen people are then for that booking.
   */
  private pick<Person>(
    heldIds: readonly string[],
    open: (held: string[]) => void,
    answers$: Observable<Person[]>,
    heldNow: () => readonly string[],
  ): Observable<Person[]> {
    return defer(() => {
      const held = [...heldIds];
      this.pageOpened.next();
      open(held);
      return answers$.pipe(
        takeWhile(() => heldNow() === held),
        takeUntil(this.pageOpened),
        takeUntilDestroyed(this.destroyRef),
      );
    });
  }
}
