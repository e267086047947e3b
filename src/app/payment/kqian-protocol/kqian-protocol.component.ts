import { Component } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { protocolParagraphs } from './protocol-text';

/** The agreement with the provider through which bank cards pay. */
@Component({
  selector: 'app-kqian-protocol',
  imports: [ThrottleClickDirective],
  template: `
    <header>
      <h2 class="mvr-title">快钱快捷支付服务协议</h2>
      <button type="button" class="mvr-close" aria-label="关闭" (throttleClick)="dismissModal()">
        <img src="assets/icon/common/close.svg" alt="" />
      </button>
    </header>
    <div class="text" tabindex="0">
      @for (paragraph of paragraphs; track $index) {
        {{ indent + paragraph }}<br />
      }
    </div>
  `,
  styleUrl: '../pay-sheet.scss',
  styles: `
    .text {
      max-height: calc(85vh - 60px);
      overflow-y: auto;
      padding: 0 16px calc(16px + var(--mvr-safe-bottom));
      color: var(--mvr-text-2);
      font-size: 14px;
      line-height: 1.7;
    }
  `,
  host: { class: 'mvr-sheet' },
})
export class KqianProtocolComponent {
  protected readonly dismissModal = injectCloseWindow();
  protected readonly paragraphs = protocolParagraphs;
  protected readonly indent = '\u00a0'.repeat(8);
}
