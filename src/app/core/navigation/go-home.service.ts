import { Injectable } from '@angular/core';
import { Observable, Subject } from 'rxjs';

/** Asks the start-up code to open the home tab, or the sign-in page if the user has to sign in. */
@Injectable({ providedIn: 'root' })
export class GoHomeService {
  private readonly requests = new Subject<{ fromPage?: string }>();

  goToMainTab(fromPage?: string): void {
    this.requests.next({ fromPage });
  }

  getGoToMainTab(): Observable<{ fromPage?: string }> {
    return this.requests.asObservable();
  }
}
