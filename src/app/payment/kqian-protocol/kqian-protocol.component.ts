/*
 * Lists the paragraphs of the agreement in a scrolling box below a heading, whose `leave` event
 * closes the window.
 */
import { Component } from '@angular/core';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import { protocolParagraphs } from './protocol-text';

/** The service agreement of the payment provider for bank cards. */
@Component({
  selector: 'app-kqian-protocol',
  imports: [SheetHeadComponent],
  template: `
    <app-sheet-head text="快钱快捷支付服务协议" (leave)="dismissModal()" />
    <div class="text" tabindex="0">
      @for (paragraph of paragraphs; track $index) {
        {{ indent + paragraph }}<br />
      }
    </div>
  `,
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
  /**
   * Indents each paragraph by eight non-breaking spaces. HTML collapses ordinary spaces at the
   * start of a line, so the indent would vanish with them.
   */
  protected readonly indent = '\u00a0'.repeat(8);
}
