import { Injectable } from '@angular/core';
import { Observable, Subject } from 'rxjs';

/** Carries the wish to open the main tab to start-up, which decides between it and sign-in. */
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
