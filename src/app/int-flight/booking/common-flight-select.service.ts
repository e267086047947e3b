import { Injectable } from '@angular/core';
import { Observable, Subject } from 'rxjs';
import { onUserChange } from '@app/core/session/user-state';

/** Passes the people whom the user has chosen on a list page to the booking form. */
@Injectable({ providedIn: 'root' })
export class CommonFlightSelectService<Choice = unknown> {
  private readonly choices = new Subject<Choice>();

  /**
   * Ids of the passengers that the booking already has. The booking form sets this array before it opens the
   * list page, and the list page sets the same array again together with the choice. By this array, a booking
   * form recognises its own choice if two bookings are open.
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
