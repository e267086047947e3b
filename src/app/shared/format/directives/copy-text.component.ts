import { Component, inject, input } from '@angular/core';
import { DeviceClipboard } from '@app/core/device/clipboard';
import { ThrottleClickDirective } from './throttle-click.directive';

/** A popover with a button that copies a text. `CopyToClipboardDirective` opens it. */
@Component({
  selector: 'app-copy-text',
  imports: [ThrottleClickDirective],
  template: `<div class="bubble" (throttleClick)="copy()">{{ message() }}</div>`,
  styles: `
    .bubble {
      display: grid;
      place-items: center;
      min-height: 44px;
      padding: 0 16px;
      border-radius: 8px;
      background: var(--ion-color-dark);
      color: var(--ion-color-dark-contrast);
      font-size: 15px;
      white-space: nowrap;
    }
  `,
})
export class CopyTextComponent {
  readonly message = input('拷贝');
  readonly copyText = input<string>();
  /** Called after the attempt to copy. `copied` is false if it failed. */
  readonly copyCallback = input<(copied: boolean) => void>();

  private readonly clipboard = inject(DeviceClipboard);

  protected async copy(): Promise<void> {
    const copied = await this.clipboard.copy(this.copyText() ?? '');
    this.copyCallback()?.(copied);
  }
}
