/*
 * Connects the editor's template to `TravellerEditingService`, which holds the form and does the
 * saving. The page itself takes over a bank chosen elsewhere, offers the document kinds, words the
 * name error and decides what a tap on save does. An invalid form never reaches the service: its
 * fields are marked and the first error is shown instead. The service is provided here, so its
 * state lives and ends with the page.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { selected_bank_key } from '@app/core/constants/cache-keys';
import { ToastService } from '@app/core/feedback/toast.service';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormUtils } from '@app/shared/format/forms/form-utils';
import { BankCnNamePipe } from '@app/shared/format/pipes/bank-cn-name.pipe';
import { ChoiceRowComponent } from '@app/shared/ui/choice-row/choice-row.component';
import { injectFormView } from '@app/shared/ui/form-view';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { DocumentFieldsComponent } from '../../booking/passenger-editor/document-fields.component';
import { NameFieldsComponent } from '../../booking/passenger-editor/name-fields.component';
import { englishNameError } from '../../booking/passenger-editor/name-form';
import { NameNoticeComponent } from '../../booking/passenger-editor/name-notice.component';
import { privateTripKinds } from '../private-trip-documents';
import { TravellerEditingService } from './traveller-editing.service';

/**
 * The page on which a government user adds or edits a traveller for a private trip. The traveller then
 * becomes a passenger.
 */
@Component({
  selector: 'app-frequent-editor',
  imports: [
    AsyncPipe,
    BankCnNamePipe,
    ChoiceRowComponent,
    DocumentFieldsComponent,
    IonButton,
    IonContent,
    IonFooter,
    NameFieldsComponent,
    NameNoticeComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './gp-sk-frequent-editor.page.html',
  styles: `
    .fields {
      --mvr-label: 112px;
      padding: 0 var(--mvr-gap);
    }
  `,
  providers: [TravellerEditingService],
})
export class GpSkFrequentEditorPage {
  protected readonly editing = inject(TravellerEditingService);
  protected readonly router = inject(RouterService);
  private readonly pageData = inject(PageDataService);
  private readonly toast = inject(ToastService);
  /**
   * Must stay below `editing`: fields are initialised in order, and this one reads its form.
   */
  private readonly view = injectFormView(this.editing.form);

  /**
   * Ionic calls this on every entry, including a return from a page opened on top of this one,
   * when the component isn't created again. If nothing is emitted under the key, the bank stays as
   * it is.
   */
  ionViewWillEnter(): void {
    this.pageData.take<string>(selected_bank_key).subscribe(bin => this.editing.bank.setValue(bin));
  }

  /**
   * A getter, so the choice follows a change of nationality in the document form.
   */
  protected get docKinds(): readonly string[] {
    const { nationality, heldKinds } = this.editing.document;
    return privateTripKinds(nationality, heldKinds);
  }

  /**
   * Empty until a name field has been touched, so that a fresh form doesn't open with an error.
   * Which rule is quoted depends on whether the chosen document calls for a Chinese name.
   */
  protected get nameError(): string {
    const { names, document } = this.editing;
    if (!names.touched || names.valid) return '';
    return document.isCNMode()
      ? '首字必须是中文，繁体字或是特殊字可以拼音，总长度为2-26个字符'
      : englishNameError;
  }

  protected save(): void {
    // The promise needs no handling here: the service reports its own errors and ignores a second
    // call while a save is running.
    if (this.editing.form.valid) return void this.editing.save();
    // Without this, `nameError` would stay empty for a user who taps save before touching a name.
    FormUtils.markFormAsTouched(this.editing.form);
    void this.toast.showToast('请检查填写信息!');
    this.view.showFirstError();
  }
}
