import { Injectable } from '@angular/core';
import { Observable, Subject } from 'rxjs';

/** Emits when another page has changed the data that the open page shows. */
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
