import { Component, computed, input, linkedSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonDatetime } from '@ionic/angular/ion-datetime';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { injectCloseWindow } from '../alert-window/close-window';

/** A sheet with a date picker. It closes with the selected date, or without data. */
@Component({
  selector: 'app-date-window',
  imports: [IonButton, IonDatetime, ThrottleClickDirective],
  template: `
    <div class="mvr-between">
      <ion-button fill="clear" color="medium" (throttleClick)="close()">取消</ion-button>
      <strong>{{ title() }}</strong>
      <ion-button fill="clear" (throttleClick)="close(day())">{{ doneText() }}</ion-button>
    </div>
    <ion-datetime
      [presentation]="presentation()"
      [locale]="locale"
      size="cover"
      preferWheel
      [min]="min()"
      [max]="max()"
      [value]="first()"
      (ionChange)="choose($event.detail.value)"
    />
  `,
  styles: `
    .mvr-between {
      padding: 4px 4px 0;
    }
    ion-datetime {
      margin-bottom: var(--mvr-safe-bottom);
      --background: var(--mvr-card);
      --wheel-highlight-background: var(--mvr-page);
      --wheel-fade-background-rgb: 255, 255, 255;
    }
  `,
  host: { class: 'mvr-sheet' },
})
export class DateWindowComponent {
  readonly title = input('');
  readonly value = input('');
  readonly min = input<string>();
  readonly max = input<string>();
  readonly presentation = input<'date' | 'month-year'>('date');
  readonly doneText = input('确定');

  /**
   * With "zh-CN", the date picker would write months in Chinese numerals, but years and days in digits. This
   * locale uses digits for all.
   */
  protected readonly locale = 'zh-Hant';
  protected readonly close = injectCloseWindow();
  /** The date that is selected when the date picker opens. */
  protected readonly first = computed(() => {
    const [value, min, max] = [this.value(), this.min(), this.max()];
    if (min && value < min) return min;
    return max && value > max ? max : value;
  });
  protected readonly day = linkedSignal(() => this.first());

  protected choose(value: string | string[] | null | undefined): void {
    if (typeof value === 'string') this.day.set(value.slice(0, 10));
  }
}
