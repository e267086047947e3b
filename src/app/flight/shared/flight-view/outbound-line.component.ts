/*
 * Draws a full-width button with the tag 去程, the logo of the airline and whatever text the parent
 * puts between the tags of this component. A tap only emits an event, so the parent decides how to
 * show the flight.
 */
import { Component, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { AirlineImgPipe } from '@app/shared/format/pipes/airline-img.pipe';

/** Shows the chosen outbound flight while the user chooses the return flight. */
@Component({
  selector: 'app-outbound-line',
  imports: [AirlineImgPipe, ThrottleClickDirective],
  template: `
    <button type="button" class="mvr-plain-button" (throttleClick)="preview.emit()">
      <span class="mvr-tag">去程</span>
      <img class="logo" [src]="airline() | airlineImg" alt="" />
      <span class="mvr-grow mvr-ellipsis"><ng-content /></span>
      <img class="arrow" src="assets/icon/common/right-arrow.png" alt="" />
    </button>
  `,
  styles: `
    button {
      display: flex;
      align-items: center;
      gap: 6px;
      width: 100%;
      padding: 0 12px;
      border-top: 1px solid var(--mvr-line);
      background: var(--mvr-card);
      color: var(--mvr-text-2);
      font-size: 12px;
    }
    img {
      width: 16px;
      height: 16px;
    }
  `,
})
export class OutboundLineComponent {
  /**
   * Goes through the airlineImg pipe to become the address of the logo.
   */
  readonly airline = input.required<string>();
  /**
   * Carries no value, since the parent already knows which outbound flight it has passed in.
   */
  readonly preview = output<void>();
}
