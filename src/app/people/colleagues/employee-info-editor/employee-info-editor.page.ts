/*
 * Collects the data of a new colleague, creates the colleague on the server and hands the full
 * travel record to the picker before leaving the page. Changes of document type or number drive
 * the other fields: the type sets the validators and the name language, the number fills in
 * personal details. Saving runs in two requests, creation and then lookup by the new id, and the
 * form is locked between them. If the lookup fails, the user can tap save again with the locked
 * form.
 */
import { Component, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { switchMap, tap } from 'rxjs';
import { injectFormView } from '@app/shared/ui/form-view';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { segmentsOf } from '@app/core/navigation/paths';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DocRules } from '@app/shared/format/documents/doc-rules';
import { FormUtils } from '@app/shared/format/forms/form-utils';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { EmployeeManageHttpService } from '../employee-manage-http.service';
import { ColleagueCreator } from '../colleague-creator';
import { NewColleagueDocumentComponent } from '../new-colleague-document.component';
import { EmployeePickerService } from '../employee-picker.service';
import type { TravelEmployee } from '../../records';
import { EmployeeBasicsComponent } from './employee-basics.component';
import {
  EmployeeForm,
  addRequestOf,
  applyDocType,
  applyNameRules,
  errorTextOf,
  newEmployeeForm,
  fillFromDocNo,
} from './employee-form';

/**
 * The page on which the user adds a colleague while creating a booking or a travel approval. The new
 * colleague is then added to that booking or travel approval.
 */
@Component({
  selector: 'app-employee-info-editor',
  imports: [
    EmployeeBasicsComponent,
    IonButton,
    IonContent,
    IonFooter,
    NewColleagueDocumentComponent,
    ReactiveFormsModule,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './employee-info-editor.page.html',
  styleUrl: './employee-info-editor.page.scss',
})
export class EmployeeInfoEditorPage {
  private readonly logger = getLogger('EmployeeInfoEditorPage');
  private readonly employees = inject(EmployeeManageHttpService);
  private readonly picker = inject(EmployeePickerService);
  private readonly router = inject(RouterService);
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);
  private readonly destroyRef = inject(DestroyRef);

  protected readonly form = newEmployeeForm();
  private readonly view = injectFormView(this.form);
  protected readonly isChinese = signal(true);
  private readonly creator = new ColleagueCreator();
  protected readonly addedId = this.creator.id;
  /**
   * True from the tap on the save button until the page closes or saving fails. Without this, a second tap
   * would add the colleague to the booking twice.
   */
  private isSaving = false;

  constructor() {
    const { docType, docNo } = this.form.controls;
    // applyDocType resets the number, which triggers the second subscription below with an empty
    // number. The name language follows the document, but the user can still switch it afterwards
    // through setNameMode.
    docType.valueChanges.pipe(takeUntilDestroyed()).subscribe(kind => {
      applyDocType(this.form, kind);
      this.setNameMode(DocRules.isChineseNameDoc(kind));
    });
    // A control emits before its parent group has updated its value. fillFromDocNo therefore reads
    // getRawValue, which asks the controls directly and sees the new number.
    docNo.valueChanges.pipe(takeUntilDestroyed()).subscribe(() => fillFromDocNo(this.form));
  }

  protected errorOf(name: keyof EmployeeForm['controls']): string {
    return errorTextOf(this.form.controls[name]);
  }

  /**
   * The signal decides which name fields are shown and how the request is built, the validators
   * which are required. They must change together, or a hidden field could block saving.
   */
  protected setNameMode(isChinese: boolean): void {
    this.isChinese.set(isChinese);
    applyNameRules(this.form, isChinese);
  }

  protected save(): void {
    if (this.isSaving) return;
    // A disabled form has the status DISABLED and is not invalid, so a retry after the colleague
    // was created passes this check.
    if (this.form.invalid) {
      FormUtils.markFormAsTouched(this.form);
      this.view.showFirstError();
      return;
    }
    this.isSaving = true;
    const request = addRequestOf(this.form, this.isChinese());
    // getRawValue includes disabled controls. On a retry the whole form is disabled, and the
    // values must still be complete.
    const { departmentId, docType } = this.form.getRawValue();
    this.logger.info('addEmployeeWithoutCheck', { departmentId, docType });
    // The form is locked as soon as the id arrives, before the lookup starts. A failed lookup thus
    // can't leave an editable form for a colleague who already exists.
    const employee$ = this.creator.add(request).pipe(
      tap(() => this.noteAdded()),
      switchMap(id => this.employees.getEmployeeForTravelInfo(id)),
    );
    // Outside the constructor there is no injection context, so takeUntilDestroyed needs the
    // DestroyRef. If the page is destroyed first, the result is dropped and nobody is added to the
    // booking.
    this.loading
      .cover('正在保存...', employee$)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: employee => void this.returnSelection(employee),
        // Only a failure allows another attempt. After success the flag stays set while the page
        // closes.
        error: (error: unknown) => {
          this.isSaving = false;
          BusinessErrorHandler.handleError(error, 'addEmployee', this.logger);
        },
      });
  }

  private noteAdded(): void {
    // On a retry the form is already disabled, so the success message isn't shown a second time.
    if (this.form.disabled) return;
    // This page can only create colleagues. It can't change a colleague who has been created.
    this.form.disable({ emitEvent: false });
    void this.toast.show({ message: '添加成功!' });
  }

  private async returnSelection(employee: TravelEmployee): Promise<void> {
    // Read before the employee is handed over, so that the way back depends on the state in which
    // the page was used.
    const isForApproval = this.picker.isFromCreateApproval;
    this.picker.addEmployee(employee);
    // The booking form to which the page returns. Its path is "fill-order-gp" for flights on business trips
    // of government users, and "fill-order" for all other bookings.
    const formPath = segmentsOf(this.router.getCurrentUrl())
      .filter(part => part.includes('fill-order'))
      .at(-1);
    // With several matching segments the last one counts, which is the innermost booking form in
    // the current URL.
    if (!isForApproval && formPath) return void (await this.router.backToPath(formPath));
    // For an approval, or without a booking form in the URL, the way back is two pages. The first
    // step has no animation, so the user sees a single transition. Each step is awaited so that
    // they don't overlap.
    await this.router.back(false, { animated: false });
    await this.router.back();
  }
}
