import { Component, inject, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { AirlinePickerComponent } from '@app/people/fields/airline-picker/airline-picker.component';
import type { AeroplanCard } from '@app/people/records';
import type { AirlineRecord } from '@app/shared/resources/records';
import { ChoiceRowComponent } from '@app/shared/ui/choice-row/choice-row.component';
import { FormItemComponent } from '@app/shared/ui/form-item/form-item.component';
import { OrvoInputComponent } from '@app/shared/ui/orvo-input/orvo-input.component';
import type { PassengerFields, PassengerForm } from './passenger-form';

/** Form fields for the passenger's frequent-flyer card, which is optional. */
@Component({
  selector: 'app-flyer-card',
  imports: [ChoiceRowComponent, FormItemComponent, IonToggle, OrvoInputComponent, ReactiveFormsModule],
  template: `
    <ng-container [formGroup]="form()">
      <app-form-item label="常旅客卡">
        <div class="mvr-between">
          <span class="mvr-note">非必填</span>
          <ion-toggle formControlName="hasCard" aria-label="常旅客卡" />
        </div>
      </app-form-item>
      @if (fields().hasCard) {
        <app-choice-row
          label="航空公司"
          placeholder="请选择航空公司"
          [value]="fields().airlineName"
          [error]="errorOf()('airlineName')"
          (choose)="selectAirline()"
        />
        <app-form-item label="卡号" [error]="errorOf()('cardNo')">
          <app-orvo-input
            formControlName="cardNo"
            placeholder="请输入常旅客卡号"
            printed="number"
            [maxlength]="30"
          />
        </app-form-item>
      }
    </ng-container>
  `,
  host: { class: 'mvr-group', style: 'display: block' },
})
export class FlyerCardComponent {
  private readonly popWindow = inject(PopWindowService);

  readonly form = input.required<PassengerForm>();
  /**
   * Current values of `form`. Angular redraws this component only if an input changes, and `form` always
   * stays the same object.
   */
  readonly fields = input.required<Pick<PassengerFields, 'hasCard' | 'airlineName'>>();
  readonly errorOf = input.required<(field: 'airlineName' | 'cardNo') => string>();
  /** The frequent-flyer cards that are stored for the passenger. */
  readonly cards = input<readonly AeroplanCard[]>([]);

  protected async selectAirline(): Promise<void> {
    const { data } = await this.popWindow.show<AirlineRecord>({ component: AirlinePickerComponent }, false);
    if (!data) return;
    const stored = this.cards().find(({ airlineCode }) => airlineCode === data.code);
    this.form().patchValue({
      airlineCode: data.code,
      airlineName: data.nameCn,
      // If the passenger has stored cards, fill in the number of the card for this airline, or clear the
      // field. Without stored cards, keep the number that the user has typed.
      ...(this.cards().length && { cardNo: stored?.cardNo ?? '' }),
      cardId: stored?.id ?? '',
    });
  }
}
