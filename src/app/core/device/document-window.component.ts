/*
 * Fills a modal with a title bar, an iframe and a footer. Whoever opens the modal supplies `url`
 * and `name`, and the iframe's address is computed from `url`, so it follows a change of that
 * input. The button in the header dismisses the modal. The one in the footer puts the link on the
 * clipboard, then tells the user in a toast whether that worked.
 */
import { Component, computed, inject, input } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { ToastService } from '../feedback/toast.service';
import { DeviceClipboard } from './clipboard';

/** Shows a web page, such as an invoice, in a modal. Used in WeChat and DingTalk, which can't open a second window. */
@Component({
  selector: 'app-document-window',
  imports: [ThrottleClickDirective],
  template: `
    <header>
      <h2 class="mvr-title">{{ name() }}</h2>
      <button type="button" class="mvr-close" aria-label="关闭" (throttleClick)="close()">
        <img src="assets/icon/common/close.png" alt="" />
      </button>
    </header>
    <iframe [src]="address()" [title]="name()" allow="geolocation"></iframe>
    <footer>
      显示不全？可到浏览器中查看
      <button type="button" class="mvr-plain-button" (throttleClick)="copy()">复制链接</button>
    </footer>
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      height: 100%;
      background: var(--mvr-card);
    }
    header {
      position: relative;
      padding: calc(14px + var(--ion-safe-area-top, 0px)) 48px 14px;
      text-align: center;
    }
    .mvr-close {
      top: calc(4px + var(--ion-safe-area-top, 0px));
    }
    iframe {
      flex: 1;
      width: 100%;
      border: 0;
      border-block: 1px solid var(--mvr-line);
    }
    footer {
      display: flex;
      align-items: center;
      justify-content: center;
      padding-bottom: var(--mvr-safe-bottom);
      color: var(--mvr-text-2);
      font-size: 13px;
    }
    .mvr-plain-button {
      padding: 0 8px;
      color: var(--mvr-primary-text);
    }
  `,
})
export class DocumentWindowComponent {
  /**
   * Null if no modal provides the token. `close` then does nothing.
   */
  private readonly window = inject(IonModalToken, { optional: true });
  private readonly sanitizer = inject(DomSanitizer);
  private readonly clipboard = inject(DeviceClipboard);
  private readonly toast = inject(ToastService);

  /**
   * Both inputs must be set when the modal is created, because reading a required input without a
   * value throws an error.
   */
  readonly url = input.required<string>();
  readonly name = input.required<string>();
  /**
   * The document's URL for the iframe, without Angular's check. `InAppBrowser.openDocument` has already
   * checked that it is a web address.
   */
  protected readonly address = computed(() => this.sanitizer.bypassSecurityTrustResourceUrl(this.url()));

  protected close(): void {
    void this.window?.dismiss();
  }

  protected async copy(): Promise<void> {
    const isCopied = await this.clipboard.copy(new URL(this.url(), location.href).href);
    void this.toast.show({ message: isCopied ? '已复制，请在浏览器中打开' : '复制失败' });
  }
}
