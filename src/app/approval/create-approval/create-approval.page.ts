/*
 * Collects the data of a trip in a form and sends them as a request for a travel approval.
 * Travellers come from the colleague list through EmployeePickerService and dates from a calendar,
 * and both are written into the form, which holds the only copy. On submit the form is validated,
 * an earlier attempt with an unknown outcome is looked up, and only then is a new request sent.
 * The page then closes itself.
 */
import { Component, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { addIcons } from 'ionicons';
import { removeCircleOutline } from 'ionicons/icons';
import { concatMap, map, merge, of, timer } from 'rxjs';
import { AppConstants } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { mayBeSaved } from '@app/core/http/app-error';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { EmployeePickerService } from '@app/people/colleagues/employee-picker.service';
import type { TravelEmployee } from '@app/people/records';
import type { CalendarOptions } from '@app/shared/format/dates/calendar-options';
import { CalendarOptionsUtils } from '@app/shared/format/dates/calendar-options-utils';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { CalendarPickMode } from '@app/shared/format/dates/holiday-calendar';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormUtils } from '@app/shared/format/forms/form-utils';
import { NamePipe } from '@app/shared/format/pipes/name.pipe';
import { CommonInputRowComponent } from '@app/shared/ui/common-input-row/common-input-row.component';
import { injectFormView } from '@app/shared/ui/form-view';
import { OrvoCalendarComponent } from '@app/shared/ui/orvo-calendar/orvo-calendar.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { ApprovalAuditionService } from '../approval-audition.service';
import type { CreateApprovalRequest } from '../records';
import { firstTravelDay, newApprovalForm, transports } from './approval-form';

/** The page to request a travel approval. */
@Component({
  selector: 'app-create-approval',
  imports: [
    CommonInputRowComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    IonTextarea,
    NamePipe,
    OrvoCalendarComponent,
    ReactiveFormsModule,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './create-approval.page.html',
  styleUrl: './create-approval.page.scss',
})
export class CreateApprovalPage {
  private readonly audition = inject(ApprovalAuditionService);
  private readonly picker = inject(EmployeePickerService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly logger = getLogger('CreateApprovalPage');

  protected readonly maxTextLength = AppConstants.maxTextLength;
  protected readonly transports = transports;
  protected readonly form = newApprovalForm();
  /**
   * Must stand after form, because field initialisers run in order and this one reads it.
   */
  private readonly view = injectFormView(this.form);
  protected readonly calendar = signal<CalendarOptions | undefined>(undefined);
  /**
   * Whether the request is being sent. Stays true after a success: a tap while the page closes must not
   * create a second travel approval.
   */
  protected readonly isSubmitting = signal(false);

  /**
   * The last request whose response was lost. The gateway may have created the travel approval, so the next
   * attempt first looks for it in the user's list.
   */
  private unsure?: CreateApprovalRequest;

  constructor() {
    addIcons({ removeCircleOutline });
    // Prepares the picker for this page with no travellers to hide yet, since the form is still
    // new.
    this.setupEmployeeService();
    // Both ways to get a traveller end in the same update. A selection arrives as a list, of which
    // the first employee is taken, while an added employee arrives alone.
    merge(
      this.picker.watchEmployeesSelecting().pipe(map(([employee]) => employee)),
      this.picker.watchEmployeeAdding(),
    )
      .pipe(takeUntilDestroyed())
      .subscribe(employee => this.updateEmployeeArray([...this.employees, employee]));
    // If the outcome of a request is still open when the page goes, the travel approval may exist
    // although no success was reported, so the audition service is told to refresh.
    this.destroyRef.onDestroy(() => {
      this.picker.resetCreateApprovalStatus();
      if (this.unsure) this.audition.refreshAfterAudit();
    });
  }

  protected get employees(): TravelEmployee[] {
    return this.form.controls.employees.value;
  }
  /**
   * Holds back the error until the form has been touched, so a fresh page does not open with a
   * warning.
   */
  protected get isEmployeeEmpty(): boolean {
    return this.form.touched && this.form.controls.employees.hasError('empty');
  }

  protected selectTransport(transport: string): void {
    this.form.patchValue({ transport });
  }

  /**
   * Opens the calendar for a range within one year from the first possible day. The dates are
   * compared as text, which works for YYYY-MM-DD. An earlier choice is preselected only if its
   * start has not passed; an unset start, '', sorts before every date and gives no preselection.
   */
  protected openCalendar(): void {
    const { travelDateStart: start, travelDateEnd: end } = this.form.getRawValue();
    const titles = (_date: unknown, isStart: boolean) => (isStart ? '出发' : '到达');
    const today = firstTravelDay();
    const range = { from: today, to: dayjs(today).add(1, 'year') };
    this.calendar.set({
      ...CalendarOptionsUtils.prepareOptions(
        CalendarPickMode.range,
        start >= today ? [start, end] : [],
        range,
        titles,
      ),
      isRangeComplete: true,
      today,
    });
  }

  /**
   * Closes the calendar in any case. An empty result leaves the chosen dates as they were.
   */
  protected onPickDateComplete([travelDateStart, travelDateEnd]: string[]): void {
    this.calendar.set(undefined);
    if (travelDateStart) this.form.patchValue({ travelDateStart, travelDateEnd });
  }

  protected addTraveler(): void {
    // Repeated before each visit, because the travellers to hide may have changed since the last
    // call.
    this.setupEmployeeService();
    void this.router.navigateForward('employee-list', true);
  }

  protected removeTraveler(employeeId: string): void {
    void this.alert.showAlertWithCustomOptions({
      message: '确定移去出差人？',
      okText: '移除',
      // Reads the list when the user confirms, not when the question opens, and builds a new array
      // without the removed employee.
      okCallback: () => this.updateEmployeeArray(this.employees.filter(({ id }) => id !== employeeId)),
    });
  }

  /**
   * Sends the form unless a request is under way or a field is invalid. An invalid form marks its
   * fields as touched, so that the errors show, and leads the user to the first one.
   */
  protected submit(): void {
    if (this.isSubmitting()) return;
    // The day of departure may have passed since the user chose it.
    this.form.controls.travelDateStart.updateValueAndValidity();
    if (this.form.invalid) {
      FormUtils.markFormAsTouched(this.form);
      this.view.showFirstError();
      return;
    }
    this.isSubmitting.set(true);
    // A snapshot, so edits made after a lost response do not change the request that is looked up
    // later.
    const request = this.form.getRawValue();
    // Emits true if the earlier attempt did create the travel approval, and false once a new one
    // is created. concatMap makes the creation wait for the lookup; sending both at once could
    // file the same trip twice.
    const wasFiled$ = (this.unsure ? this.audition.isFiled(this.unsure) : of(false)).pipe(
      concatMap(isFiled => {
        if (isFiled) return of(true);
        // The earlier request is known not to have arrived, so it is forgotten before the new one
        // goes out. If that one is lost too, the error handler can then remember it instead.
        this.unsure = undefined;
        return this.audition.create(request).pipe(map(() => false));
      }),
    );
    this.loading.cover('正在提交申请...', wasFiled$).subscribe({
      next: wasFiled => {
        if (wasFiled) return void this.showFiledBefore();
        void this.toast.showToast('提交申请成功!');
        // Leaves half a second for the message before going back. The timer stops if the page is
        // destroyed first.
        timer(500)
          .pipe(takeUntilDestroyed(this.destroyRef))
          .subscribe(() => this.leave());
      },
      error: (error: unknown) => {
        this.isSubmitting.set(false);
        // Keeps a request that is already remembered: if the lookup itself fails, the open
        // question is still about the earlier one, and the new request was never sent.
        if (mayBeSaved(error)) this.unsure ??= request;
        BusinessErrorHandler.handleError(error, 'createApplication', this.logger);
      },
    });
  }

  /** An earlier attempt has created the travel approval, although its response was lost. */
  private showFiledBefore(): Promise<void> {
    return this.alert.showAlertWithSingleButton({
      message: '上次的申请已提交成功，无需重复提交。如需修改，可撤销后重新申请',
      okText: '知道了',
      // Going back waits until the message is closed. The unsure request stays set, so the refresh
      // on destroy still takes place.
      closed: () => this.leave(),
    });
  }

  /** Goes back, unless the user has already left the page. */
  private leave(): void {
    if (this.router.getCurrentUrl().endsWith('create-approval')) void this.router.back();
  }

  /** Makes the colleague list hide the travellers chosen so far, and return new ones to this page. */
  private setupEmployeeService(): void {
    const ids = this.employees.map(({ id }) => id);
    this.picker.setup(ids, {}, undefined, true);
  }

  private updateEmployeeArray(employees: TravelEmployee[]): void {
    this.form.patchValue({ employees });
  }
}
