import { Injectable } from '@angular/core';
import { Observable, Subject } from 'rxjs';

/** Carries what was chosen in a list to the page of the booking that asked for it. */
@Injectable({ providedIn: 'root' })
export class CommonFlightSelectService<Choice = unknown> {
  private readonly choices = new Subject<Choice>();

  select(choice: Choice): void {
    this.choices.next(choice);
  }

  watchSelect(): Observable<Choice> {
    return this.choices.asObservable();
  }
}
