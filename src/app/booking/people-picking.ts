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
 * Asks the pages of colleagues and travellers who comes along, and hands their choice to the very question that it
 * answers: the pages tell everybody in the app, and two bookings may be open in two tabs. Needs `inject`, in
 * the block that shows the passengers.
 *
 * Each question opens its page when it is subscribed to, and ends with the next one.
 */
export class PeoplePicking {
  private readonly picker = inject(EmployeePickerService);
  private readonly travellers = inject(TravellerService);
  private readonly router = inject(RouterService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly asked = new Subject<void>();

  /** Yields the colleagues that were chosen in the page at `path`, or just created there. */
  askColleagues(
    heldIds: readonly string[],
    path: string,
    policy: object,
    bizType: BizType,
    maxSelection?: number,
  ): Observable<TravelEmployee[]> {
    const { picker } = this;
    return this.ask(
      heldIds,
      held => {
        picker.setup(held, policy, bizType, false, maxSelection);
        void this.router.push(path);
      },
      merge(picker.employees$, picker.add$.pipe(map(added => [added]))),
      () => picker.ignoreIds,
    );
  }

  /** Yields the frequent travellers that were chosen in the page at `path`, which reads `queryParams`. */
  askTravellers(
    heldIds: readonly string[],
    path: string,
    queryParams: Params,
  ): Observable<FrequentTraveller[]> {
    const { travellers } = this;
    return this.ask(
      heldIds,
      held => {
        travellers.updateAddedTraveller(held);
        void this.router.push(path, { queryParams });
      },
      travellers.getTraveller(),
      () => travellers.addedTravllerIds,
    );
  }

  /** An answer is ours only while the page still holds the very list that it got from this question. */
  private ask<Person>(
    heldIds: readonly string[],
    open: (held: string[]) => void,
    answers$: Observable<Person[]>,
    heldNow: () => readonly string[],
  ): Observable<Person[]> {
    return defer(() => {
      const held = [...heldIds];
      this.asked.next();
      open(held);
      return answers$.pipe(
        takeWhile(() => heldNow() === held),
        takeUntil(this.asked),
        takeUntilDestroyed(this.destroyRef),
      );
    });
  }
}
