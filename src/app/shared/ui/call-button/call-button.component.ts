import { CdkDrag } from '@angular/cdk/drag-drop';
import { Component, inject } from '@angular/core';
import { TelService } from '@app/core/common/tel.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

/** A tap on this button opens a window with the phone number. The user can also drag the button away. */
@Component({
  selector: 'app-call-button',
  imports: [CdkDrag, ThrottleClickDirective],
  template: `
    <button
      type="button"
      cdkDrag
      (pointerdown)="press()"
      (cdkDragStarted)="dragged = true"
      (throttleClick)="call()"
    >
      <img src="assets/icon/common/float-call-btn.svg" alt="" />
      <span>客服电话</span>
    </button>
  `,
  styles: `
    :host {
      position: absolute;
      bottom: calc(16px + var(--mvr-safe-bottom));
      left: 4px;
      z-index: 10;
    }
    button {
      display: flex;
      flex-direction: column;
      align-items: center;
      gap: 2px;
      padding: 0;
      border: 0;
      background: none;
      color: var(--mvr-text);
      font: inherit;
      font-size: 10px;
      touch-action: none;
      user-select: none;
    }
    img {
      width: 40px;
      height: 40px;
      border-radius: 50%;
      box-shadow: 0 2px 8px rgba(31, 35, 41, 0.2);
      pointer-events: none;
    }
    span {
      padding: 0 4px;
      border-radius: 8px;
      background: var(--mvr-card);
      box-shadow: 0 1px 4px rgba(31, 35, 41, 0.2);
    }
  `,
  host: { slot: 'fixed' },
})
export class CallButtonComponent {
  private readonly telService = inject(TelService);
  protected dragged = false;

  // Called when the user touches the button. This must be a method: an expression `dragged = false` in the
  // template would return false, and Angular would cancel the browser's event.
  protected press(): void {
    this.dragged = false;
  }

  protected call(): void {
    // When the user has dragged the button, the browser fires a click, too. But only a tap may open the
    // window with the phone number.
    if (!this.dragged) this.telService.showTelWindow();
  }
}
