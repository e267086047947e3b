/*
 * Shows one feedback sheet with its time, its text and, once it is accepted, a badge in the top
 * right corner. The text keeps the line breaks that the user typed, and long words wrap instead of
 * running out of the card. The list uses the card without content, the detail page adds pictures
 * below the text.
 */
import { Component, input } from '@angular/core';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import type { FeedbackSheet } from './records';

/**
 * The card of feedback that the user has sent before. The page puts the pictures between the component's
 * tags.
 */
@Component({
  selector: 'app-feedback-card',
  imports: [FormatDatePipe],
  template: `
    @if (sheet().accepted) {
      <img class="badge" src="assets/icon/account/feedback/accepted.svg" alt="已受理" />
    }
    <div class="mvr-note">{{ sheet().createDateTime | formatDate: 'YYYY-MM-DD HH:mm' }}</div>
    <p>{{ sheet().description }}</p>
    <ng-content />
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }
    .badge {
      position: absolute;
      top: 4px;
      right: 8px;
      width: 44px;
      height: 44px;
    }
    p {
      margin: 12px 0 0;
      white-space: pre-line;
      overflow-wrap: anywhere;
    }
  `,
  host: { class: 'mvr-card' },
})
export class FeedbackCardComponent {
  readonly sheet = input.required<FeedbackSheet>();
}
