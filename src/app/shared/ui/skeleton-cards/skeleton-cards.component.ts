import { Component, input } from '@angular/core';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';

/** The widths of the lines in a card, by their number. */
const widths = { 2: ['40%', '75%'], 4: ['50%', '65%', '55%', '20%'] };

/** Grey cards that are shown while a list is loading. */
@Component({
  selector: 'app-skeleton-cards',
  imports: [IonSkeletonText],
  template: `
    @for (card of cards; track card) {
      <div class="card" [class.tall]="lines() > 2">
        @for (width of widths[lines()]; track $index) {
          <ion-skeleton-text animated [style.width]="width" />
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .card {
      margin: 0 var(--mvr-gap) 8px;
      padding: 20px 16px;
      border-radius: var(--mvr-radius);
      background: var(--mvr-card);
    }
    ion-skeleton-text {
      height: 14px;
      margin: 0;
    }
    ion-skeleton-text + ion-skeleton-text {
      margin-top: 8px;
    }
    .tall:first-child {
      margin-top: 12px;
    }
    .tall ion-skeleton-text:first-child {
      height: 20px;
    }
  `,
  host: { role: 'status', 'aria-label': '正在加载...' },
})
export class SkeletonCardsComponent {
  /** The number of lines in a card. Of four lines, the first one is taller. */
  readonly lines = input<keyof typeof widths>(2);
  protected readonly widths = widths;
  protected readonly cards = [1, 2, 3, 4];
}
