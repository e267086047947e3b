import { Injectable } from '@angular/core';
import { Observable, Subject } from 'rxjs';
import { onUserChange } from '@app/core/session/user-state';

/** Passes the people whom the user has chosen on a list page to the booking form. */
@Injectable({ providedIn: 'root' })
export class CommonFlightSelectService<Choice = unknown> {
  private readonly choices = new Subject<Choice>();

  /**
   * Ids of the passengers that the booking already has. If two bookings are open, this array also shows which
   * of them a choice is for: before `select`, the list page sets the array of its own booking again.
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
