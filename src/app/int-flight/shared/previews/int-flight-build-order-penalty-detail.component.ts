/*
 * Shows the rule texts of an order's policy in one scrolling area, with two tabs that work as jump
 * marks rather than as separate pages. Both sections are always rendered. A tap on a tab runs
 * show, which marks the tab as selected and scrolls to its section. The first section is built
 * from the texts that the policy really has, while the baggage text goes straight from the order
 * into the template.
 */
import { Component, ElementRef, computed, input, signal, viewChild } from '@angular/core';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import type { IntFlightOrderDetail } from '../../order-records';

/**
 * Modal with the refund, change and baggage rules of an order that customer service has created. The gateway
 * sends these rules as plain text.
 */
@Component({
  selector: 'app-int-flight-build-order-penalty-detail',
  imports: [SheetHeadComponent],
  template: `
    <app-sheet-head text="退改签规则/行李额" (leave)="close()" />
    <div class="tabs" role="tablist">
      @for (tab of tabs; track tab) {
        <button
          type="button"
          class="mvr-tab"
          role="tab"
          [attr.aria-selected]="currentIndex() === $index"
          (click)="show($index)"
        >
          {{ tab }}
        </button>
      }
    </div>
    <div #content class="content" tabindex="0" role="region" aria-label="规则说明">
      <h3 class="mvr-row"><img src="assets/icon/flight/change-rule.svg" alt="" />退改签规则</h3>
      @if (rules().length) {
        <dl>
          @for (rule of rules(); track rule.name) {
            <dt>{{ rule.name }}</dt>
            <dd>{{ rule.text }}</dd>
          }
        </dl>
      }
      <h3 #baggage class="mvr-row"><img src="assets/icon/flight/package-price.svg" alt="" />行李规定</h3>
      <p>{{ order()?.policy?.baggagePolicyDesc }}</p>
    </div>
  `,
  styleUrl: '../../../policy/policy-info/rules-sheet.scss',
  styles: `
    .content {
      position: relative;
      height: 66vh;
      max-height: none;
    }
    p {
      margin: 0;
      font-size: 14px;
      white-space: pre-line;
      overflow-wrap: anywhere;
    }
  `,
  host: { class: 'mvr-sheet' },
})
export class IntFlightBuildOrderPenaltyDetailComponent {
  readonly order = input<Pick<IntFlightOrderDetail, 'policy'>>();

  /**
   * The order matters: show scrolls to the top for index 0 and to the baggage heading for every
   * other index, so a further tab would need its own target there.
   */
  protected readonly tabs = ['退改签规则', '行李规定'];
  /** Index of the tab that the user tapped last. Scrolling by hand doesn't change it. */
  protected readonly currentIndex = signal(0);
  protected readonly close = injectCloseWindow();
  private readonly content = viewChild.required<ElementRef<HTMLElement>>('content');
  private readonly baggage = viewChild.required<ElementRef<HTMLElement>>('baggage');

  /**
   * Entries without text are dropped, so a policy with only changePolicyDesc gives the single row
   * "改期费". Without an order or a policy the result is empty, and the template leaves out the whole
   * list. The names must stay unique because the template tracks rows by them.
   */
  protected readonly rules = computed(() => {
    const { returnPolicyDesc, changePolicyDesc, attentions } = this.order()?.policy ?? {};
    return [
      { name: '退票费', text: returnPolicyDesc },
      { name: '改期费', text: changePolicyDesc },
      { name: '注意事项', text: attentions },
    ].filter(({ text }) => text);
  });

  protected show(index: number): void {
    this.currentIndex.set(index);
    // offsetTop counts from the nearest positioned ancestor. The "position: relative" of .content
    // makes that the scrolled element itself, so the value can serve directly as the scroll
    // position.
    const top = index ? this.baggage().nativeElement.offsetTop : 0;
    this.content().nativeElement.scrollTo({ top, behavior: 'smooth' });
  }
}
