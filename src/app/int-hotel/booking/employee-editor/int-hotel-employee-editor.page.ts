import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { TripCostComponent } from '@app/approval/trip-cost/trip-cost.component';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { injectLeavePage } from '@app/core/navigation/leave-page';
import { RouterService } from '@app/core/navigation/router.service';
import { ColleagueCreator } from '@app/people/colleagues/colleague-creator';
import { NewColleagueDocumentComponent } from '@app/people/colleagues/new-colleague-document.component';
import { NameLanguageComponent } from '@app/people/fields/name-language/name-language.component';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { shownError } from '@app/shared/format/forms/error-texts';
import { FormUtils } from '@app/shared/format/forms/form-utils';
import { CommonInputRowComponent } from '@app/shared/ui/common-input-row/common-input-row.component';
import { DictSelectComponent } from '@app/shared/ui/dict-select/dict-select.component';
import { FormItemComponent } from '@app/shared/ui/form-item/form-item.component';
import { injectFormView } from '@app/shared/ui/form-view';
import { OrvoInputComponent } from '@app/shared/ui/orvo-input/orvo-input.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { IntHotelEmployeeService } from '../guests/int-hotel-employee.service';
import { editedGuest, missingInForm, newColleague, newGuestForm } from './guest-form';

/** Edits the data of a guest for this booking, or creates a colleague, who then becomes a guest. */
@Component({
  selector: 'app-int-hotel-employee-editor',
  imports: [
    CommonInputRowComponent,
    DictSelectComponent,
    FormItemComponent,
    IonButton,
    IonContent,
    IonFooter,
    NameLanguageComponent,
    NewColleagueDocumentComponent,
    OrvoInputComponent,
    ReactiveFormsModule,
    ThrottleClickDirective,
    TitleBarComponent,
    TripCostComponent,
  ],
  templateUrl: './int-hotel-employee-editor.page.html',
  styles: `
    form {
      --mvr-label: 124px;
      display: grid;
      // Without it, long fields make the cards wider than a small screen.
      grid-template-columns: minmax(0, 1fr);
      gap: var(--mvr-gap);
      padding: var(--mvr-gap);
    }
    span {
      flex: 1;
      min-width: 0;
    }
  `,
})
export class IntHotelEmployeeEditorPage {
  private readonly logger = getLogger('CustomerEditorPage');
  private readonly guestData = inject(IntHotelEmployeeService);
  private readonly creator = new ColleagueCreator();
  private readonly router = inject(RouterService);
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);
  private readonly leave = injectLeavePage();

  private readonly isAdding = inject(ActivatedRoute).snapshot.queryParams['mode'] === 'add';
  private readonly answer$ = this.guestData.employee$;
  /**
   * The guest to edit. Undefined if the page adds a new colleague. After a reload of the app the guest is
   * unknown, and the form is empty.
   */
  protected readonly guest = this.isAdding ? undefined : (this.guestData.employee ?? { id: '' });
  protected readonly startDate = this.guestData.checkInDate;
  /**
   * Says whether the form has rows for the guest's project and travel approval, and whether they are
   * required. Empty while the user adds a new colleague: the form then has neither row. If the booking needs
   * a project, the guest list asks for it later.
   */
  protected readonly policy = this.isAdding ? {} : this.guestData.policyStatus;

  protected readonly form = newGuestForm(this.guest);
  private readonly view = injectFormView(this.form);
  protected readonly isChinese = signal(false);
  /**
   * True while the guest is being saved. It stays true after a success, so that a second tap while the page
   * closes doesn't save the guest again.
   */
  private isDone = false;

  constructor() {
    const { docType, docNo } = this.form.controls;
    docType.valueChanges.pipe(takeUntilDestroyed()).subscribe(() => docNo.updateValueAndValidity());
  }

  protected errorOf(name: 'surnameEn' | 'givenNameEn' | 'docNo'): string {
    return shownError(this.form.controls[name], { pattern: '只能输入英文', idcard: '错误的身份证号码' });
  }

  protected onConfirm(): void {
    if (this.isDone) return;
    if (this.form.invalid) return this.showErrors();
    this.isDone = true;
    if (!this.guest) return this.add();
    this.guestData.updateSelectedEmployee(editedGuest(this.form, this.guest), this.answer$);
    void this.leave();
  }

  private showErrors(): void {
    const { surnameEn, givenNameEn } = this.form.controls;
    if (surnameEn.invalid || givenNameEn.invalid) this.isChinese.set(false);
    const message = missingInForm(this.form);
    if (message) void this.toast.showToast(message);
    FormUtils.markFormAsTouched(this.form);
    this.view.showFirstError();
  }

  private add(): void {
    const added$ = this.creator.add(newColleague(this.form));
    this.loading.cover('正在保存...', added$).subscribe({
      next: id => {
        this.guestData.selectEmployee(id, this.answer$);
        // Goes back to the booking form, past the list of colleagues that opened this page.
        void this.router.backToPath('fill-order');
      },
      error: (error: unknown) => {
        this.isDone = false;
        BusinessErrorHandler.handleError(error, 'addEmployee', this.logger);
      },
    });
  }
}
