/*
 * Lists the conflicts as a notice and closes with a result only if the user decides to go on. The
 * options fix both the texts and whether going on is offered at all.
 */
import { Component, input } from '@angular/core';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { NoticeCardComponent } from '@app/shared/ui/alert-window/notice-card.component';

export interface ConflictsTipOptions {
  readonly tips: readonly string[];
  /** Whether the user may book despite the conflicts. */
  readonly canBook: boolean;
}

/**
 * The only result there is. Cancelling, confirming the single button and using the close button
 * all end without one, so a caller can't tell them apart.
 */
export interface ConflictsTipResult {
  type: 'ToPlaceOrder';
}

/** Warns that passengers already have another flight at the same time as the one being booked. */
@Component({
  selector: 'app-flight-conflicts-tip',
  imports: [NoticeCardComponent],
  template: `
    <app-notice-card
      iconPath="assets/icon/flight/warning.svg"
      title="温馨提示"
      [showCloseButton]="showCloseButton()"
      [buttons]="options().canBook ? ['取消', '继续下单'] : ['确定']"
      (closeClick)="close()"
      (choose)="choose($event)"
    >
      <div class="message">
        @for (tip of options().tips; track $index) {
          <p>{{ tip }}</p>
        }
      </div>
    </app-notice-card>
  `,
  styles: `
    p {
      margin: 0 0 8px;
    }
  `,
  host: { class: 'mvr-overlay' },
})
export class FlightConflictsTipComponent {
  readonly options = input.required<ConflictsTipOptions>();
  readonly showCloseButton = input(true);
  protected readonly close = injectCloseWindow();

  /**
   * `place` is the position of the button, counted from 0. Only the second button, which exists
   * when `canBook` is true, has place 1, so the order of the labels in the template must match
   * this test.
   */
  protected choose(place: number): void {
    void this.close(place === 1 ? ({ type: 'ToPlaceOrder' } satisfies ConflictsTipResult) : undefined);
  }
}
