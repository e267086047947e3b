/*
 * Edits the document rows of a form that the parent owns. Adding a document opens a window that
 * offers the kinds not yet in use, appends a row of the chosen kind to the parent's array and then
 * reports it through `added`.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, input, output } from '@angular/core';
import { FormArray, ReactiveFormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { addIcons } from 'ionicons';
import { trashOutline } from 'ionicons/icons';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { dayFromToday } from '@app/shared/format/dates/day-text';
import { chineseToday } from '@app/shared/format/dates/timestamp-of';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DictItemPipe } from '@app/shared/format/pipes/dict-item.pipe';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { CommonInputRowComponent } from '@app/shared/ui/common-input-row/common-input-row.component';
import { DateFieldComponent } from '@app/shared/ui/date-field/date-field.component';
import { FormItemComponent } from '@app/shared/ui/form-item/form-item.component';
import { FrequentTravellerIdTypeComponent } from '../frequent-traveller-idtype/frequent-traveller-idtype.component';
import { DocRow, newDocRow } from './traveller-form';

/** The form section with a traveller's documents. The traveller can have one document of each kind. */
@Component({
  selector: 'app-traveller-docs',
  imports: [
    AsyncPipe,
    CommonInputRowComponent,
    DateFieldComponent,
    FormItemComponent,
    DictItemPipe,
    DictValuePipe,
    IonButton,
    IonIcon,
    IonSelect,
    IonSelectOption,
    ReactiveFormsModule,
    ThrottleClickDirective,
  ],
  templateUrl: './traveller-docs.component.html',
  styleUrl: './traveller-docs.component.scss',
})
export class TravellerDocsComponent {
  /**
   * Changed in place: a pushed row belongs to the parent's form at once and triggers the listener
   * there that derives birthday and gender from the ID card.
   */
  readonly rows = input.required<FormArray<DocRow>>();
  readonly added = output<void>();

  protected readonly firstExpiry = chineseToday();
  protected readonly lastExpiry = dayFromToday(0, 100);
  /**
   * `pattern` is the key that `checkDocNo` sets for a malformed number. A missing number gets the
   * same message.
   */
  protected readonly numberErrors = { required: '请输入正确的证件号码', pattern: '请输入正确的证件号码' };
  private readonly windows = inject(PopWindowService);

  constructor() {
    addIcons({ trashOutline });
  }

  /**
   * A getter, because control values aren't signals and must be read afresh. Rows for an ID card
   * and a passport give `['IdCard', 'Passport']`.
   */
  protected get usedTypes(): string[] {
    return this.rows().controls.map(row => row.controls.docType.value);
  }

  protected async add(): Promise<void> {
    const { data: docType } = await this.windows.show<string>(
      {
        component: FrequentTravellerIdTypeComponent,
        componentProps: { excludeIDTypes: this.usedTypes },
        cssClass: 'modal-bottom',
      },
      false,
    );
    // Closing the window without a choice adds no row and emits nothing.
    if (!docType) return;
    // The new row has no number yet, so the form is invalid until the user enters one.
    this.rows().push(newDocRow({ docType }));
    // Emitted after the push, so a listener already finds the new row in the array.
    this.added.emit();
  }
}
