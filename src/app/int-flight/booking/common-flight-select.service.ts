import { Injectable } from '@angular/core';
import { Observable, Subject } from 'rxjs';
import { onUserChange } from '@app/core/session/user-state';

/** Passes the people whom the user has chosen on a list page to the booking form. */
@Injectable({ providedIn: 'root' })
export class CommonFlightSelectService<Choice = unknown> {
  private readonly choices = new Subject<Choice>();

  /**
   * Ids of the passengers that the booking already has. Two booking forms can be open at a time, so each sets
   * an array of its own. A form ignores a choice if this isn't its array.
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
