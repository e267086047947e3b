/*
 * Collects the name, department and document of a new colleague and sends them to be stored. The
 * child components work on the same form object, while the name language and the document type are
 * also kept as signals for the template. The enclosing page calls `confirm()`, which validates the
 * form, builds the request from it and leaves the page after a success.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { LoadingService } from '@app/core/feedback/loading.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { injectLeavePage } from '@app/core/navigation/leave-page';
import { EmployeeBasicsComponent } from '@app/people/colleagues/employee-info-editor/employee-basics.component';
import { applyNameRules } from '@app/people/colleagues/employee-info-editor/employee-form';
import { NewColleagueDocumentComponent } from '@app/people/colleagues/new-colleague-document.component';
import { ColleagueCreator } from '@app/people/colleagues/colleague-creator';
import { DocPickerModalComponent } from '@app/people/travellers/doc-picker-modal/doc-picker-modal.component';
import { shownError } from '@app/shared/format/forms/error-texts';
import { FormUtils } from '@app/shared/format/forms/form-utils';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { ChoiceRowComponent } from '@app/shared/ui/choice-row/choice-row.component';
import { injectFormView } from '@app/shared/ui/form-view';
import { newGuestForm, newGuestRequest } from './new-guest-form';

/** Creates the record of a new colleague. */
@Component({
  selector: 'app-new-guest',
  imports: [
    AsyncPipe,
    ChoiceRowComponent,
    DictValuePipe,
    EmployeeBasicsComponent,
    NewColleagueDocumentComponent,
  ],
  template: `
    <app-employee-basics
      nameFormatError="只能输入中文"
      [form]="form"
      [isChinese]="isChinese()"
      (changeLanguage)="setLanguage($event)"
    />
    <app-new-colleague-document
      expiryPlaceholder=""
      [form]="form"
      [fields]="['birthday', 'gender']"
      [numberError]="docNoError()"
    >
      <app-choice-row
        label="证件类型"
        placeholder="请选择证件类型"
        [value]="docType() | dictValue: 'DocType' | async"
        (choose)="pickDocType()"
      />
    </app-new-colleague-document>
  `,
})
export class NewGuestComponent {
  private readonly logger = getLogger('CustomerEditorPage');
  private readonly creator = new ColleagueCreator();
  private readonly popWindow = inject(PopWindowService);
  private readonly loading = inject(LoadingService);
  private readonly leave = injectLeavePage();

  protected readonly form = newGuestForm();
  private readonly view = injectFormView(this.form);
  protected readonly isChinese = signal(true);
  /**
   * `valueChanges` doesn't emit the value that a control starts with, so the signal gets it
   * separately. Without it, the row would show no type until the user picks one.
   */
  protected readonly docType = toSignal(this.form.controls.docType.valueChanges, {
    initialValue: this.form.controls.docType.value,
  });
  /** Stays set after a success: a tap while the page closes must not create the colleague twice. */
  private isSaving = false;

  constructor() {
    const { docType, docNo } = this.form.controls;
    // The rule for `docNo` depends on `docType`, but Angular doesn't rerun a control's validators
    // when a sibling changes. For example, E12345678 is accepted for a passport and must become an
    // `idcard` error once the type is an identity card.
    docType.valueChanges.pipe(takeUntilDestroyed()).subscribe(() => docNo.updateValueAndValidity());
  }

  protected docNoError(): string {
    return shownError(this.form.controls.docNo, { idcard: '错误的身份证号码' });
  }

  /**
   * The signal and the form's rules must change together: `confirm()` validates by the rules, then
   * builds the request for the language in the signal.
   */
  protected setLanguage(isChinese: boolean): void {
    this.isChinese.set(isChinese);
    applyNameRules(this.form, isChinese);
  }

  protected async pickDocType(): Promise<void> {
    const options = {
      component: DocPickerModalComponent,
      componentProps: { selectedCode: this.docType() },
      cssClass: 'modal-bottom',
    };
    const { data } = await this.popWindow.show<{ docType?: string }>(options, false);
    // Without a `docType` in the result, the current type stays. Setting the control also triggers
    // the recheck of the number that the constructor subscribed to.
    if (data?.docType) this.form.controls.docType.setValue(data.docType);
  }

  confirm(): void {
    if (this.isSaving) return;
    if (this.form.invalid) {
      FormUtils.markFormAsTouched(this.form);
      return this.view.showFirstError();
    }
    // Set only after the validation, so an invalid form can be corrected and confirmed again.
    this.isSaving = true;
    const request = newGuestRequest(this.form, this.isChinese());
    this.loading.cover('正在保存...', this.creator.add(request)).subscribe({
      next: () => void this.leave(),
      error: (error: unknown) => {
        // A failure releases the lock, and the form keeps its entries for another try.
        this.isSaving = false;
        BusinessErrorHandler.handleError(error, 'addEmployeeAction', this.logger);
      },
    });
  }
}
