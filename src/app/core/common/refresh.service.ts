import { Injectable } from '@angular/core';
import { Observable, Subject } from 'rxjs';

/**
 * Emits when an order has changed, for example after a payment or refund. Pages that show orders then load
 * them again.
 */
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
