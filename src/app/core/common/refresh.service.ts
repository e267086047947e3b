import { Injectable } from '@angular/core';
import { Observable, Subject } from 'rxjs';
import { loadSilently } from '../http/load-silently';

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

  /**
   * Called when the countdown of an unpaid order is at 0. It may end up to 2 seconds early, and the order would
   * still load as unpaid then. The user hasn't asked for this, so an expired login must not close the page.
   */
  refreshAfterDeadline(): void {
    setTimeout(() => loadSilently(() => this.refresh()), 2000);
  }

  getRefresh(): Observable<void> {
    return this.signals.asObservable();
  }
}
