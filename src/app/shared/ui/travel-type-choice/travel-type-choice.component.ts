import { Component, booleanAttribute, inject, input, output } from '@angular/core';
import type { TravelType } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

const listMarkup = (lines: readonly string[]): string =>
  `<ul>${lines.map(line => `<li>${escapeHtml(line)}</li>`).join('')}</ul>`;

/**
 * Lets the user switch between a business trip and a private trip. The user must confirm the change, and the
 * page then carries it out.
 */
@Component({
  selector: 'app-travel-type-choice',
  imports: [ThrottleClickDirective],
  template: `
    <span class="mvr-grow" aria-hidden="true">出行类型</span>
    <span class="options" role="radiogroup" aria-label="出行类型">
      @for (option of options; track option.text) {
        <button
          class="mvr-plain-button mvr-round"
          type="button"
          role="radio"
          [attr.aria-checked]="option.isOnBusiness === isOnBusiness()"
          (throttleClick)="choose(option.isOnBusiness)"
        >
          {{ option.text }}
        </button>
      }
    </span>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      min-height: 48px;
      padding: 0 4px 0 16px;
      border-radius: var(--mvr-radius);
      background: var(--mvr-card);
    }
    .options {
      display: flex;
    }
    button {
      padding: 0 12px;
    }
  `,
})
export class TravelTypeChoiceComponent {
  readonly isOnBusiness = input(false);
  /**
   * The changes that follow if the user switches, such as another way to pay. The confirmation shows them.
   * Either one text, or a list for each travel type to which the user can switch.
   */
  readonly consequence = input.required<string | Record<TravelType, readonly string[]>>();
  /**
   * If true, the user can also tap and confirm the travel type that is already chosen. The hotel booking
   * pages use this: after each confirmation they clear what depends on the travel type, such as the rooms.
   */
  readonly asksForChosen = input(false, { transform: booleanAttribute });
  /** Emits the confirmed travel type: true for business, false for private. */
  readonly change = output<boolean>();

  protected readonly options = [
    { text: '因公', isOnBusiness: true },
    { text: '因私', isOnBusiness: false },
  ];
  private readonly alerts = inject(AlertService);

  protected choose(isOnBusiness: boolean): void {
    if (isOnBusiness === this.isOnBusiness() && !this.asksForChosen()) return;
    const consequence = this.consequence();
    void this.alerts.showAlertWithCustomOptions({
      title: `切换为${isOnBusiness ? '因公' : '因私'}出行后`,
      message:
        typeof consequence === 'string'
          ? consequence
          : listMarkup(consequence[isOnBusiness ? 'OnBusiness' : 'OnPrivate']),
      noText: '取消',
      okText: '确认切换',
      okCallback: () => this.change.emit(isOnBusiness),
    });
  }
}
