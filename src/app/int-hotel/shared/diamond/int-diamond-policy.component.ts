/*
 * Shows a fixed explanation of the diamond levels under a heading. It needs no input, and its only
 * output tells the parent to close it.
 */
import { Component, output } from '@angular/core';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';

/** Explains the diamond level of a hotel in a sheet. */
@Component({
  selector: 'app-int-diamond-policy',
  imports: [SheetHeadComponent],
  template: `
    <app-sheet-head text="酒店钻级说明" (leave)="close.emit(false)" />
    <ul>
      <li>酒店钻级根据酒店设施、服务等综合计算得出，钻级越高代表酒店设施、服务越好。</li>
      <li>数据仅供参考。</li>
    </ul>
  `,
  styles: `
    ul {
      margin: 0;
      padding: 0 16px calc(24px + var(--mvr-safe-bottom)) 36px;
      line-height: 1.6;
    }
  `,
})
export class IntDiamondPolicyComponent {
  /**
   * The template emits only `false`.
   */
  readonly close = output<boolean>();
}
