import { Component, input, model } from '@angular/core';

/** A section of an order page that the user can collapse. */
@Component({
  selector: 'app-folding-section',
  template: `
    <header class="mvr-between">
      <h2>{{ title() }}</h2>
      <ng-content select="[beside-title]" />
      <button
        type="button"
        class="mvr-plain-button mvr-fold"
        [attr.aria-expanded]="isOpen()"
        (click)="isOpen.set(!isOpen())"
      >
        {{ isOpen() ? '收起' : '展开' }}
      </button>
    </header>
    <ng-content />
  `,
  styles: `
    :host {
      display: block;
      margin: var(--mvr-gap);
      padding: 4px 16px 12px;
      border-radius: var(--mvr-radius);
      background: var(--mvr-card);
    }
    header:last-child {
      margin-bottom: -8px;
    }
    h2,
    button {
      flex: none;
    }
    button {
      margin-inline: auto -8px;
      padding: 0 8px;
    }
  `,
})
export class FoldingSectionComponent {
  readonly title = input.required<string>();
  readonly isOpen = model(false);
}
