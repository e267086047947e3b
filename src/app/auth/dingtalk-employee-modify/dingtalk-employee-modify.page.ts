/*
 * Loads the employee record into a form, lets the user correct it and sends it back as confirmed.
 * The constructor connects the form to its document rules and then starts loading. The loaded
 * employee is kept in a signal, from which the rules take the stored documents when the type
 * changes. A successful save starts a reload of the signed-in user and leads to the home page,
 * while a failed one keeps the page and its input.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, signal } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { finalize } from 'rxjs';
import { injectFormView } from '@app/shared/ui/form-view';
import { LoadingService } from '@app/core/feedback/loading.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import type { LoginUser } from '@app/core/session/records';
import { DocPickerModalComponent } from '@app/people/travellers/doc-picker-modal/doc-picker-modal.component';
import { dayFromToday } from '@app/shared/format/dates/day-text';
import { chineseToday } from '@app/shared/format/dates/timestamp-of';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormValidationUtils } from '@app/shared/format/forms/form-utils';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { NamePipe } from '@app/shared/format/pipes/name.pipe';
import { DateFieldComponent } from '@app/shared/ui/date-field/date-field.component';
import { DictSelectComponent } from '@app/shared/ui/dict-select/dict-select.component';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { OrvoInputComponent } from '@app/shared/ui/orvo-input/orvo-input.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { EmployeeConfirmHttpService } from '../employee-confirm-http.service';
import { EmployeeHttpService } from '../employee-http.service';
import {
  fillEmployeeForm,
  followDocument,
  getEmployeePerfectForDing,
  newEmployeeForm,
} from './dingtalk-employee-form';
import { ErrorTipPipe } from '@app/shared/format/pipes/error-tip.pipe';
import { FormItemComponent } from '@app/shared/ui/form-item/form-item.component';

/**
 * The page on which a user who comes from DingTalk completes their employee record. Saving it also confirms
 * that the record is theirs.
 */
@Component({
  selector: 'app-dingtalk-employee-modify',
  imports: [
    AsyncPipe,
    DateFieldComponent,
    ErrorTipPipe,
    DictSelectComponent,
    DictValuePipe,
    ErrorStatusComponent,
    FormItemComponent,
    IonButton,
    IonContent,
    IonFooter,
    NamePipe,
    OrvoInputComponent,
    ReactiveFormsModule,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './dingtalk-employee-modify.page.html',
  styleUrl: './dingtalk-employee-modify.page.scss',
})
export class DingtalkEmployeeModifyPage {
  private readonly logger = getLogger('DingtalkEmployeeModifyPage');
  private readonly employees = inject(EmployeeHttpService);
  private readonly confirmation = inject(EmployeeConfirmHttpService);
  private readonly auth = inject(AuthService);
  private readonly popWindow = inject(PopWindowService);
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);
  private readonly router = inject(RouterService);

  protected readonly form = newEmployeeForm();
  /**
   * Stays undefined until the record has loaded. `followDocument` then gets an empty list of
   * documents.
   */
  protected readonly employee = signal<LoginUser | undefined>(undefined);
  protected readonly hasFailed = signal(false);
  protected readonly today = chineseToday();
  protected readonly lastExpiry = dayFromToday(0, 100);
  /**
   * Blocks a second request while one is running. It is a plain field because `onConfirm` reads it
   * at the moment of the call.
   */
  private isSaving = false;

  constructor() {
    injectFormView(this.form);
    // Must come before `load`, so that the rules are listening when the record is filled in. The
    // documents are passed as a function because they arrive later and have to be read anew at
    // each change of type. The subscription isn't kept: it hangs on the controls of this page's
    // own form.
    followDocument(this.form, () => this.employee()?.employeeDocs ?? []);
    this.load();
  }

  protected load(): void {
    // Clears an earlier failure, so that a repeated call starts without the error state.
    this.hasFailed.set(false);
    this.loading.cover('加载中', this.employees.getEmployeeInfo()).subscribe({
      next: employee => {
        // The signal has to be set before the form is filled. If the first document is a passport,
        // filling changes the type from "IdCard" to "Passport", and `followDocument` immediately
        // looks for that passport in this signal.
        this.employee.set(employee);
        fillEmployeeForm(this.form, employee);
      },
      // Only the flag and the error report change here. The form keeps the values it had.
      error: (error: unknown) => {
        this.hasFailed.set(true);
        BusinessErrorHandler.handleError(error, 'queryCurrentDetail', this.logger);
      },
    });
  }

  protected async pickDocType(): Promise<void> {
    const { docType } = this.form.controls;
    const options = {
      component: DocPickerModalComponent,
      componentProps: { selectedCode: docType.value },
      cssClass: 'modal-bottom',
    };
    const { data } = await this.popWindow.show<{ docType?: string }>(options, false);
    // If the window closes without a choice, there is no `docType` and the form stays as it is.
    // Otherwise `setValue` triggers `followDocument`, which changes the validators and puts in the
    // stored number of the new type.
    if (data?.docType) docType.setValue(data.docType);
  }

  protected onConfirm(): void {
    // The running save is checked first, so a repeated click doesn't validate the form again.
    if (this.isSaving || !FormValidationUtils.validate(this.form)) return;
    this.isSaving = true;
    // `finalize` runs after success and after failure, so the user can save again once a request
    // has failed.
    this.loading
      .cover('保存中', this.confirmation.confirmForDing(getEmployeePerfectForDing(this.form)))
      .pipe(finalize(() => (this.isSaving = false)))
      .subscribe({
        next: () => {
          void this.toast.show({ message: '保存成功' });
          // Load the signed-in user again: bookings take the mobile number from that record.
          this.auth.getLatestLoginUserInfo().subscribe({ error: () => undefined });
          // Doesn't wait for the reload above. Its failure is ignored, because the record has
          // already been saved by then.
          void this.router.backToHome();
        },
        error: (error: unknown) => BusinessErrorHandler.handleError(error, 'onConfirm', this.logger),
      });
  }
}
