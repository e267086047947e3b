import { Component, input, model } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';

/** The foot of a page that costs money: the sum, the way to its parts, and the page's own button. */
@Component({
  selector: 'app-fee-foot',
  imports: [ThrottleClickDirective, YuanPipe],
  template: `
    <strong class="mvr-price" aria-live="polite">{{
      total() === undefined ? '￥---' : (total() | yuan)
    }}</strong>
    <button
      type="button"
      class="mvr-tap"
      [attr.aria-expanded]="isOpen()"
      (throttleClick)="isOpen.set(!isOpen())"
    >
      明细
    </button>
    <ng-content />
  `,
  styles: `
    :host {
      align-items: center;
    }
    strong {
      font-size: 20px;
    }
    button {
      margin-inline-end: auto;
      padding: 0 8px;
      color: var(--mvr-text-2);
      font-size: 13px;
    }
  `,
  host: { class: 'mvr-foot' },
})
export class FeeFootComponent {
  readonly total = input<number>();
  readonly isOpen = model(false);
}
