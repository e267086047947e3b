import { AsyncPipe } from '@angular/common';
import { Component, input } from '@angular/core';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';

export interface FlowStep {
  /**
   * The code of what was decided in this step. Absent if nothing was decided, as in the first step, the
   * request itself.
   */
  status?: string | null;
  name: string;
  /** The person who received the request next. */
  next?: string;
  time?: string;
}

/** The steps of a travel approval or authorisation, the first one on top. */
@Component({
  selector: 'app-flow-history',
  imports: [AsyncPipe, DictValuePipe, FormatDatePipe],
  template: `
    <h2>{{ caption() }}</h2>
    <ol>
      @for (step of steps(); track $index) {
        <li [class]="step.status">
          <div class="mvr-grow">
            {{ step.name }}
            @if (step.next) {
              <span class="next">{{ step.next }}</span>
            }
            @if (step.status) {
              <span class="status">{{ step.status | dictValue: dictionary() | async }}</span>
            }
          </div>
          <time>{{ step.time | formatDate: 'YYYY-MM-DD HH:mm' }}</time>
        </li>
      }
    </ol>
  `,
  styleUrl: './flow-history.component.scss',
  host: { class: 'mvr-card' },
})
export class FlowHistoryComponent {
  readonly caption = input.required<string>();
  /** The dictionary that translates the status of a step. */
  readonly dictionary = input.required<'ApprovalStatus' | 'AuthorizeStatus'>();
  readonly steps = input.required<readonly FlowStep[]>();
}
