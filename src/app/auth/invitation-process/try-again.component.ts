/*
 * Shows an alert with a retry button while `failedStep` holds a function. A tap calls `retry()`,
 * which empties that signal before it runs the step, so the alert disappears during the new
 * attempt and returns if that fails too.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { InvitationProcessService } from './invitation-process.service';

/**
 * Message with a retry button. Shown if the invitations or the identities of the account couldn't be loaded.
 */
@Component({
  selector: 'app-try-again',
  imports: [IonButton, ThrottleClickDirective],
  template: `
    @if (process.failedStep()) {
      <div class="mvr-between" role="alert">
        加载失败
        <ion-button size="small" (throttleClick)="process.retry()">重试</ion-button>
      </div>
    }
  `,
  styles: `
    div {
      margin-bottom: 32px;
      padding: 8px 8px 8px 16px;
      border-radius: var(--mvr-radius);
      background: var(--mvr-notice);
      color: var(--mvr-notice-text);
      font-size: 14px;
    }
  `,
})
export class TryAgainComponent {
  /**
   * The service has no root provider, so this component needs an ancestor that provides it, as
   * `InvitationProcessPage` does.
   */
  protected readonly process = inject(InvitationProcessService);
}
