import { AsyncPipe } from '@angular/common';
import { Component, input } from '@angular/core';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';

export interface FlowStep {
  /** Absent for a step that is no decision, such as filing the sheet. */
  status?: string | null;
  name: string;
  /** To whom the sheet went on. */
  next?: string;
  time?: string;
}

/** The way of a sheet from one person to the next, the first step on top. */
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
  /** Puts the status of a step into words. */
  readonly dictionary = input.required<'ApprovalStatus' | 'AuthorizeStatus'>();
  readonly steps = input.required<readonly FlowStep[]>();
}
