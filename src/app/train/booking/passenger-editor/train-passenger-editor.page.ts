/*
 * Connects the editor's template to the form state in `TrainPassengerFormService`. The page
 * provides that service itself, so each opened editor starts with a new form. What stays here
 * serves the view: error texts, date limits and checks of the chosen document type. Confirming is
 * left to the service, and the page only leads the user to the first error if it fails.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { TripCostComponent } from '@app/approval/trip-cost/trip-cost.component';
import { DocType } from '@app/core/constants';
import { dayFromToday } from '@app/shared/format/dates/day-text';
import { DocumentChoiceComponent } from '@app/people/fields/document-choice/document-choice.component';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { isFromAcrossBorder } from '@app/shared/format/documents/traveller-documents';
import { type ErrorTexts, shownError } from '@app/shared/format/forms/error-texts';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { ChoiceRowComponent } from '@app/shared/ui/choice-row/choice-row.component';
import { DateFieldComponent } from '@app/shared/ui/date-field/date-field.component';
import { DictSelectComponent } from '@app/shared/ui/dict-select/dict-select.component';
import { FormItemComponent } from '@app/shared/ui/form-item/form-item.component';
import { injectFormView } from '@app/shared/ui/form-view';
import { OrvoInputComponent } from '@app/shared/ui/orvo-input/orvo-input.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import type { PassengerForm } from './train-passenger-form';
import { TrainPassengerFormService } from './train-passenger-form.service';

/** The page on which the user completes or corrects one passenger of a train booking. */
@Component({
  selector: 'app-train-passenger-editor',
  imports: [
    AsyncPipe,
    ChoiceRowComponent,
    DateFieldComponent,
    DictSelectComponent,
    DictValuePipe,
    DocumentChoiceComponent,
    FormItemComponent,
    IonButton,
    IonContent,
    IonFooter,
    OrvoInputComponent,
    ReactiveFormsModule,
    ThrottleClickDirective,
    TitleBarComponent,
    TripCostComponent,
  ],
  templateUrl: './train-passenger-editor.page.html',
  styles: `
    .mvr-group {
      --mvr-label: 112px;
      margin: var(--mvr-gap);
    }
    .fixed {
      display: inline-block;
      padding: 10px 8px 10px 0;
    }
  `,
  providers: [TrainPassengerFormService],
})
export class TrainPassengerEditorPage {
  /**
   * This field must stay first, since the initializers below read from it. The service fills the
   * form in its constructor, so `person` already holds the passenger's data here.
   */
  protected readonly parameterService = inject(TrainPassengerFormService);
  protected readonly person = this.parameterService.person;
  private readonly view = injectFormView(this.parameterService.form);

  protected readonly hiddenDocTypes = ['HomeReturnCard'];
  protected readonly mobileTexts = { required: '请输入联系电话', pattern: '手机号格式错误' };
  /**
   * Decided once from the passenger as the editor was opened, with the nationality standing in for
   * a missing country. Changing the country field later doesn't switch this text.
   */
  protected readonly countryTexts = isFromAcrossBorder(this.parameterService.passenger.country)
    ? { required: '港澳台居民请改选通行证或居住证' }
    : undefined;
  /**
   * The limits leave out today: if today is 2030-05-10, an expiry date can be 2030-05-11 at the
   * earliest, and a birthday 2030-05-09 at the latest.
   */
  protected readonly expiry = { min: dayFromToday(1), max: dayFromToday(-1, 100) };
  protected readonly birth = { min: dayFromToday(1, -150), max: dayFromToday(-1) };

  /**
   * A getter reads the control afresh each time, so the template follows when the user switches
   * the document type.
   */
  protected get isSelectIdCard(): boolean {
    return this.person.controls.docType.value === DocType.idCard;
  }
  protected get isSelectPassport(): boolean {
    return this.person.controls.docType.value === DocType.passport;
  }

  protected errorOf(field: keyof PassengerForm['controls'], texts?: ErrorTexts): string {
    return shownError(this.person.controls[field], texts);
  }

  protected confirm(): void {
    // False can also mean that all fields are valid but the booking still lacks something; the
    // service has then shown a toast. On success the service hands over the passenger and
    // navigates back itself.
    if (!this.parameterService.confirm()) this.view.showFirstError();
  }
}
