import { Component, computed, input } from '@angular/core';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import type { SelfBuyPassenger } from '../rail-account-records';
import { UnverifiedCardComponent } from './unverified-card.component';

/**
 * Shows which passengers must send a text message to 12306 before the user's own 12306 account can book
 * them. Closes with `verified` when the user says that the messages were sent. The app then checks again
 * whether the account can book the passengers.
 */
@Component({
  selector: 'app-train-unverified-by-self',
  imports: [UnverifiedCardComponent],
  template: `
    <app-unverified-card
      [instructions]="instructions()"
      (leave)="close()"
      (done)="close({ verified: true })"
    />
  `,
  host: { class: 'mvr-overlay' },
})
export class TrainUnverifiedBySelfComponent {
  readonly options = input.required<{ unverifiedPassengers?: readonly SelfBuyPassenger[] }>();

  protected readonly close = injectCloseWindow();
  protected readonly instructions = computed(() =>
    (this.options().unverifiedPassengers ?? []).map(({ message = '' }) => ({ text: message })),
  );
}
