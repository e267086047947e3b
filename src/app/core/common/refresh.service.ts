import { Injectable } from '@angular/core';
import { Observable, Subject } from 'rxjs';

/** Tells a page that what it shows was changed on another one. */
@Injectable({ providedIn: 'root' })
export class RefreshService {
  private readonly signals = new Subject<void>();

  refresh(): void {
    this.signals.next();
  }

  getRefresh(): Observable<void> {
    return this.signals.asObservable();
  }
}
