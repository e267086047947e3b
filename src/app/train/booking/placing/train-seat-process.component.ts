import { Component, type Signal, input } from '@angular/core';
import { NoticeCardComponent } from '@app/shared/ui/alert-window/notice-card.component';

/** Progress overlay while the railways look for seats. Closed by `TrainSeatOccupyService`, which opens it. */
@Component({
  selector: 'app-train-seat-process',
  imports: [NoticeCardComponent],
  template: `
    <app-notice-card>
      <p>请稍候，正在为您占座</p>
      <div class="bar">
        <div [style.width.%]="progress()()"></div>
      </div>
      <p class="mvr-note">{{ progress()() }}%</p>
    </app-notice-card>
  `,
  styles: `
    p {
      margin: 0;
      padding: 0 24px 12px;
      text-align: center;
    }
    .bar {
      overflow: hidden;
      height: 8px;
      margin: 4px 24px 8px;
      border-radius: 4px;
      background: var(--mvr-line);
    }
    .bar > div {
      height: 100%;
      border-radius: 4px;
      background: var(--mvr-primary);
      transition: width 0.25s;
    }
    .mvr-note {
      padding-bottom: 20px;
      font-variant-numeric: tabular-nums;
    }
  `,
  host: { class: 'mvr-overlay' },
})
export class TrainSeatProcessComponent {
  /** An invented progress in percent. It is 100 only when the seats are held. */
  readonly progress = input.required<Signal<number>>();
}
