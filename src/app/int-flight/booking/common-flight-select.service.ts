import { Injectable } from '@angular/core';
import { Observable, Subject } from 'rxjs';
import { onUserChange } from '@app/core/session/user-state';

/** Passes the people chosen on a list page to the booking form that opened it. */
@Injectable({ providedIn: 'root' })
export class CommonFlightSelectService<Choice = unknown> {
  private readonly choices = new Subject<Choice>();

  /**
   * Ids of the passengers that the booking already has. The booking form sets this array before it opens the
   * list, and the list page sets it again with its choice. So a form recognises its own choice, even if
   * another booking is open in a second tab.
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
