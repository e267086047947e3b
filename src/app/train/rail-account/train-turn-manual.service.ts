import { Injectable, inject, signal } from '@angular/core';
import { Observable } from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { onUserChange } from '@app/core/session/user-state';

/**
 * Asks whether customer service should buy the tickets by hand, and keeps the answer for the current booking.
 */
@Injectable({ providedIn: 'root' })
export class TrainTurnManualService {
  private readonly alert = inject(AlertService);
  private readonly isManual = signal(false);

  constructor() {
    onUserChange(() => this.isManual.set(false));
  }

  get turnToManualBooking(): boolean {
    return this.isManual();
  }

  /**
   * Called at the start of each booking. Forgets whether customer service should buy the tickets of an
   * earlier booking.
   */
  setup(): void {
    this.isManual.set(false);
  }

  updateTurnToManualBooking(value: boolean): void {
    this.isManual.set(value);
  }

  /**
   * Asks the user whether customer service should buy the tickets. `reason` is the text that says why the
   * railways don't accept the order or the login. Completes without a value if the user closes the alert
   * without an answer.
   */
  showModal(reason: string): Observable<{ turnToManualBooking: boolean }> {
    return new Observable(subscriber => {
      const answer = (turnToManualBooking: boolean) => {
        this.isManual.set(turnToManualBooking);
        subscriber.next({ turnToManualBooking });
        subscriber.complete();
      };
      void this.alert.showAlertWithCustomOptions({
        title: '系统提示',
        message: `${escapeHtml(reason).replaceAll('\n', '<br/>')}；是否发起澄岚客服进行代订火车票？`,
        noText: '放弃预订',
        noCallback: () => answer(false),
        okText: '申请澄岚代订车票',
        okCallback: () => answer(true),
        closed: () => subscriber.complete(),
      });
    });
  }
}
