/*
 * Finds the passengers whose card isn't verified yet, shows them in one window and turns the
 * answers into a yes or no for the order. Only a refusal is written back to the passengers,
 * through the object that the caller passes in.
 */
import { Injectable, type Signal, inject } from '@angular/core';
import { type Observable, defer, of } from 'rxjs';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { injectPageWatch } from '@app/core/navigation/page-watch';
import type { GpIdentityVerifyItem } from '../../shared/booking-records';
import { IdentityVerifyStatus } from '../../shared/flight-codes';
import { PassengerRecognitionComponent } from '../identity-check/passenger-recognition.component';

/**
 * A null entry is a passenger without an answer. If the whole list is missing, the window gave no
 * result.
 */
type Answers = readonly (GpIdentityVerifyItem | null)[];

/**
 * Names just the two members needed here, so the passenger services of both booking forms fit, and
 * so does a plain object in a test.
 */
interface VerifiedPassengers<Passenger> {
  readonly selectedPassengers: Signal<readonly Passenger[]>;
  updatePassengerVerifyStatus(answers: Answers): void;
}

/** Opens a window that checks the passengers' official cards. A refused card stops the order. */
@Injectable()
export class IdentityCheckService {
  private readonly windows = inject(PopWindowService);
  private readonly watchPage = injectPageWatch();

  /**
   * The type parameter gives `needsCard` the caller's own passenger type, so a filter can read
   * fields such as `budgetUnitCode`. The list is built when the method is called, but the window
   * opens only on subscription.
   */
  check<Passenger extends GpIdentityVerifyItem>(
    passengers: VerifiedPassengers<Passenger>,
    needsCard: (passenger: Passenger) => boolean = () => true,
  ): Observable<boolean> {
    const unproven = passengers
      .selectedPassengers()
      .filter(one => one.verifyStatus !== IdentityVerifyStatus.Success && needsCard(one));
    if (!unproven.length) return of(true);
    return defer(async () => {
      // `watchPage()` is called as the check starts, so that the window is tied to the page open
      // at that moment. If the user has moved on before it opens, it isn't shown and there are no
      // answers.
      const { data: answers } = await this.windows.show<Answers>({
        component: PassengerRecognitionComponent,
        componentProps: { passengers: unproven },
        isWanted: this.watchPage(),
      });
      if (!answers) return false;
      // Only an explicit refusal stops the order: a success and a null give true, while a success
      // and a failure give false after the statuses have been passed on.
      if (!answers.some(answer => answer?.verifyStatus === IdentityVerifyStatus.Failure)) return true;
      passengers.updatePassengerVerifyStatus(answers);
      return false;
    });
  }
}
