import { Component, inject, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { checkmarkCircle, ellipseOutline } from 'ionicons/icons';
import { AlertService } from '@app/core/feedback/alert.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

/** Whether a trip is on business. A change costs the user something, so it asks first; the page then decides. */
@Component({
  selector: 'app-travel-type-choice',
  imports: [IonIcon, ThrottleClickDirective],
  template: `
    <span class="mvr-grow" aria-hidden="true">出行类型</span>
    <span class="options" role="radiogroup" aria-label="出行类型">
      @for (option of options; track option.text) {
        @let isChosen = option.isOnBusiness === isOnBusiness();
        <button
          class="mvr-tap"
          type="button"
          role="radio"
          [attr.aria-checked]="isChosen"
          (throttleClick)="choose(option.isOnBusiness)"
        >
          <ion-icon [name]="isChosen ? 'checkmark-circle' : 'ellipse-outline'" aria-hidden="true" />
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
      display: flex;
      align-items: center;
      gap: 4px;
      padding: 0 12px;
      color: var(--mvr-text-2);
    }
    ion-icon {
      font-size: 20px;
    }
    [aria-checked='true'] {
      color: var(--mvr-primary-text);
      font-weight: 600;
    }
  `,
})
export class TravelTypeChoiceComponent {
  readonly isOnBusiness = input(false);
  /** What a change leads to, such as another search. */
  readonly consequence = input.required<string>();
  /** The new type, once the user has confirmed it. */
  readonly change = output<boolean>();

  protected readonly options = [
    { text: '因公', isOnBusiness: true },
    { text: '因私', isOnBusiness: false },
  ];
  private readonly alerts = inject(AlertService);

  constructor() {
    addIcons({ checkmarkCircle, ellipseOutline });
  }

  protected choose(isOnBusiness: boolean): void {
    if (isOnBusiness === this.isOnBusiness()) return;
    void this.alerts.showAlertWithCustomOptions({
      title: `切换为${isOnBusiness ? '因公' : '因私'}出行后`,
      message: this.consequence(),
      noText: '取消',
      okText: '确认切换',
      okCallback: () => this.change.emit(isOnBusiness),
    });
  }
}
