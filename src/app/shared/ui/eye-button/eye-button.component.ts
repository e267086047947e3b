import { Component, model } from '@angular/core';

/**
 * A button that shows or hides the password in the field beside it. Uses an image instead of `ion-icon` to
 * keep the initial bundle small.
 */
@Component({
  selector: 'app-eye-button',
  template: `
    <button
      type="button"
      [attr.aria-label]="isShown() ? '隐藏密码' : '显示密码'"
      (click)="isShown.set(!isShown())"
    >
      <img alt="" [src]="'assets/icon/common/' + (isShown() ? 'eye' : 'eye-off') + '.svg'" />
    </button>
  `,
  styles: `
    :host {
      flex: none;
    }
    button {
      display: flex;
      align-items: center;
      justify-content: center;
      width: 44px;
      height: 44px;
      padding: 0;
      border: 0;
      background: none;
    }
  `,
})
export class EyeButtonComponent {
  readonly isShown = model(false);
}
