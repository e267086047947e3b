/*
 * Lets the user edit one passenger and the proof that goes with a government booking, then returns
 * the result through PassengerEditingService. Two forms work together: the shared passenger form
 * and the proof form, whose permitted method depends on the document type in the first. A chosen
 * bank or paying unit arrives through PageDataService when the page is entered. Confirming
 * validates both forms, has the card checked if there is a bank code, and returns the passenger
 * only if that check gave answers without a refusal.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { AbstractControl } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { SELECTED_BUDGET_KEY, selected_bank_key } from '@app/core/constants/cache-keys';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { BankCnNamePipe } from '@app/shared/format/pipes/bank-cn-name.pipe';
import { BudgetNamePipe } from '@app/shared/format/pipes/budget-name.pipe';
import type { BudgetUnitRecord } from '@app/shared/resources/records';
import { ChoiceRowComponent } from '@app/shared/ui/choice-row/choice-row.component';
import { FormItemComponent } from '@app/shared/ui/form-item/form-item.component';
import { injectFormView } from '@app/shared/ui/form-view';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { checkCard } from '../identity-check/card-check';
import { PassengerEditingService } from '../../booking/passenger-editor/passenger-editing.service';
import { PassengerFieldsComponent } from '../../booking/passenger-editor/passenger-fields.component';
import { gpPassengerRequirements } from '../../booking/passenger-rules';
import { privateTripKinds } from '../private-trip-documents';
import {
  changeMethod,
  fitToDocument,
  allowsCardCheck,
  newIdentityProof,
  proofFieldsOf,
} from './identity-proof';

/**
 * The page on which the user completes or corrects one passenger of a government booking and has the official
 * card checked.
 */
@Component({
  selector: 'app-flight-passenger-editor',
  imports: [
    AsyncPipe,
    BankCnNamePipe,
    BudgetNamePipe,
    ChoiceRowComponent,
    FormItemComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonSelect,
    IonSelectOption,
    PassengerFieldsComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './gp-flight-passenger-editor.page.html',
  styles: `
    ion-select {
      width: 100%;
      min-height: 44px;
    }
    ion-select::part(container) {
      flex: 1;
    }
  `,
  providers: [PassengerEditingService],
})
export class GpFlightPassengerEditorPage {
  private readonly editing = inject(PassengerEditingService);
  private readonly pageData = inject(PageDataService);
  private readonly windows = inject(PopWindowService);
  protected readonly router = inject(RouterService);

  protected readonly requirements = gpPassengerRequirements;
  /**
   * Built from the passenger in the editing service, so it must stay below that field:
   * initializers run in order.
   */
  protected readonly proof = newIdentityProof(this.editing.passenger);
  private readonly view = injectFormView(this.editing.form);
  /**
   * True from a successful validation until the card check has ended, so that a second tap can't
   * open another check.
   */
  private isChecking = false;

  constructor() {
    injectFormView(this.proof);
    const { docType } = this.editing.document.form.controls;
    // valueChanges doesn't emit the current value, so the document type that the form starts with
    // is handled here first.
    this.fitProof(docType.value);
    docType.valueChanges.pipe(takeUntilDestroyed()).subscribe(kind => this.fitProof(kind));
  }

  /**
   * Ionic calls this each time the page is entered, also when the user comes back to an instance
   * that was kept and whose constructor doesn't run again. patchValue leaves the other fields of
   * the proof as they are.
   */
  ionViewWillEnter(): void {
    this.pageData
      .take<string>(selected_bank_key)
      .subscribe(verifyIdentityBankCode => this.proof.patchValue({ verifyIdentityBankCode }));
    this.pageData
      .take<BudgetUnitRecord>(SELECTED_BUDGET_KEY)
      .subscribe(({ code, name }) => this.proof.patchValue({ budgetUnitCode: code, budgetUnitName: name }));
  }

  /**
   * The list of permitted documents applies only to private trips with the price source GP; in
   * other cases it is undefined.
   */
  protected get onlyKinds(): readonly string[] | undefined {
    const { priceSource, isOnBusiness, document } = this.editing;
    const { nationality, heldKinds } = document;
    return priceSource === 'GP' && !isOnBusiness ? privateTripKinds(nationality, heldKinds) : undefined;
  }

  /**
   * getRawValue also includes disabled controls, so the document type is found even if its field
   * is locked.
   */
  protected get canChooseMethod(): boolean {
    return (
      !this.editing.config.isPersonallyPay &&
      allowsCardCheck(this.editing.document.form.getRawValue().docType)
    );
  }

  /**
   * A disabled control is never invalid, so the proof field of the method that isn't chosen isn't
   * reported as missing.
   */
  protected isMissing(control: AbstractControl): boolean {
    return control.touched && control.invalid;
  }

  /**
   * The helper of the same name clears the whole proof, so choosing the current method again would
   * erase the chosen bank or unit without this comparison.
   */
  protected changeMethod(isByBank: boolean): void {
    if (isByBank !== this.proof.controls.isByBank.value) changeMethod(this.proof, isByBank);
  }

  /**
   * If the card is refused or the window is closed without answers, nothing is returned and the
   * page stays open with the user's entries.
   */
  protected async confirm(): Promise<void> {
    if (this.isChecking) return;
    const edited = this.editing.finish('请检查填写信息!', this.proof);
    if (!edited) return this.view.showFirstError();
    this.isChecking = true;
    try {
      const passenger = { ...edited, ...proofFieldsOf(this.proof) };
      // Without a bank code, as with a paying unit, no window opens. The empty array still counts
      // as true below, so the passenger is returned with an undefined verifyStatus.
      const answers = passenger.verifyIdentityBankCode ? await checkCard(this.windows, passenger) : [];
      if (answers) this.editing.returnSelection({ ...passenger, verifyStatus: answers[0]?.verifyStatus });
    } finally {
      // Runs after a refusal or an error too; otherwise the user couldn't confirm again after
      // correcting the data.
      this.isChecking = false;
    }
  }

  /**
   * When the user pays personally, the document type leaves the proof unchanged.
   */
  private fitProof(docType: string): void {
    if (!this.editing.config.isPersonallyPay) fitToDocument(this.proof, docType);
  }
}
