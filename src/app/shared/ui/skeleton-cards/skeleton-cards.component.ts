import { Component, input } from '@angular/core';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';

/** Grey cards that are shown while a list is loading. */
@Component({
  selector: 'app-skeleton-cards',
  imports: [IonSkeletonText],
  template: `
    @for (card of cards; track card) {
      <div class="card">
        @for (width of lines(); track $index) {
          <ion-skeleton-text animated [class.lead]="$first && lines().length > 2" [style.width]="width" />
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
    .lead {
      height: 20px;
    }
  `,
  host: { role: 'status', 'aria-label': '正在加载...' },
})
export class SkeletonCardsComponent {
  /** The width of each line in a card. With more than two lines, the first line is taller. */
  readonly lines = input<readonly string[]>(['40%', '75%']);
  protected readonly cards = [1, 2, 3, 4];
}
