import { Injectable } from '@angular/core';
import { Observable, Subject } from 'rxjs';
import { onUserChange } from '@app/core/session/user-state';

/** Carries what was chosen in a list to the page of the booking that asked for it. */
@Injectable({ providedIn: 'root' })
export class CommonFlightSelectService<Choice = unknown> {
  private readonly choices = new Subject<Choice>();

  /**
   * Whom the booking has already. Written right before the list opens, which keeps it: two bookings may be open in two
   * tabs, and each knows an answer as its own by this very list.
   */
  heldIds: readonly string[] = [];

  constructor() {
    onUserChange(() => (this.heldIds = []));
  }

  select(choice: Choice): void {
    this.choices.next(choice);
  }

  watchSelect(): Observable<Choice> {
    return this.choices.asObservable();
  }
}
