/*
 * Fills the window that PictureViewService opens and decides with which value it closes. The round
 * button passes true to `close`, and `show` hands that value to its caller as the wish to remove
 * the picture. A tap elsewhere on the overlay calls `close` without a value. The component deletes
 * nothing itself.
 */
import { Component, input } from '@angular/core';
import { closeOnBackButton } from '@app/core/feedback/close-on-back-button';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';

/** Shows one picture full-screen; closes with true if the user wants to remove it. */
@Component({
  selector: 'app-picture-view',
  imports: [ThrottleClickDirective],
  template: `
    <img [src]="url()" alt="已上传的图片" />
    <button type="button" aria-label="删除图片" (throttleClick)="close(true)">
      <img src="assets/icon/common/remove.svg" alt="" />
    </button>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      justify-content: center;
      background: #000;
    }
    :host > img {
      width: 80%;
      max-height: 70vh;
      object-fit: contain;
    }
    button {
      position: absolute;
      bottom: calc(32px + var(--mvr-safe-bottom));
      left: calc(50% - 28px);
      width: 56px;
      height: 56px;
      padding: 16px;
      border: 0;
      border-radius: 50%;
      background: rgba(90, 90, 90, 0.7);
    }
    button img {
      display: block;
      width: 24px;
      height: 24px;
    }
  `,
  host: { class: 'mvr-overlay', '(click)': 'close()' },
})
export class PictureViewComponent {
  readonly url = input.required<string>();
  protected readonly close = injectCloseWindow();

  constructor() {
    // The back button leaves as a tap on the picture does: it calls `close` without true, so that
    // going back is not taken as a wish to remove the picture.
    closeOnBackButton(
      () => true,
      () => void this.close(),
    );
  }
}
