/*
 * Edits a passenger of an international flight booking or adds a new employee, depending on the
 * `mode` query parameter. The form is the centre: pickers and documents write to it, `fields`
 * mirrors it as a signal, and `problems` is computed from that signal, the trip and the
 * organisation's requirements. `doneClick` lets the data through only if there are no problems. An
 * edit is then handed to the passenger service at once, while a new employee is first saved on the
 * server and then read back.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, computed, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { informationCircleOutline } from 'ionicons/icons';
import { map, switchMap, take } from 'rxjs';
import { IntFlightPageKeys } from '@app/core/constants/storage-keys';
import { ActionSheetService } from '@app/core/feedback/action-sheet.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { LoadingService } from '@app/core/feedback/loading.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { isBusinessError } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { isTrue } from '@app/core/navigation/is-true';
import { injectLeavePage } from '@app/core/navigation/leave-page';
import { CommonFlightSearchService } from '@app/flight/shared/flight-search-data.service';
import { GpEmployeeManageHttpService } from '@app/people/colleagues/employee-manage-http.service';
import { DepartmentPresence } from '@app/people/colleagues/department-presence.service';
import { ColleagueCreator } from '@app/people/colleagues/colleague-creator';
import { DocumentChoiceComponent } from '@app/people/fields/document-choice/document-choice.component';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { IntAirlineNameService } from '@app/shared/resources/int-airline-name.service';
import { ChoiceRowComponent } from '@app/shared/ui/choice-row/choice-row.component';
import { CommonMessageWindowComponent } from '@app/shared/ui/common-message-window/common-message-window.component';
import { DateFieldComponent } from '@app/shared/ui/date-field/date-field.component';
import { FormItemComponent } from '@app/shared/ui/form-item/form-item.component';
import { injectFormView } from '@app/shared/ui/form-view';
import { OrvoInputComponent } from '@app/shared/ui/orvo-input/orvo-input.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import type { CommonFlightPassenger } from '../../booking-records';
import { CommonFlightPassengerService } from '../common-flight-passenger.service';
import type { IntFlightSearchContext } from '../../search-records';
import { journeyOf } from '../doc-requirements';
import { FlyerCardComponent } from './flyer-card.component';
import { nameNotice } from './name-notice';
import { PassengerDocuments } from './passenger-documents';
import {
  type PassengerFields,
  addRequestOf,
  requirementsOf,
  fieldsOf,
  newPassengerForm,
  passengerOf,
  problemsOf,
} from './passenger-form';
import { PassengerPickers } from './passenger-pickers';
import { passengerRows } from './passenger-rows';

/**
 * The page on which the user completes the data of a passenger for an international flight. The list of
 * colleagues opens it, too: the user then adds a new employee to the organisation.
 */
@Component({
  selector: 'app-common-passenger-editor',
  imports: [
    AsyncPipe,
    ChoiceRowComponent,
    DateFieldComponent,
    DictValuePipe,
    DocumentChoiceComponent,
    FlyerCardComponent,
    FormItemComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    OrvoInputComponent,
    ReactiveFormsModule,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './common-passenger-editor.page.html',
  styles: `
    form {
      padding: var(--mvr-gap);
    }
    .mvr-note {
      margin: var(--mvr-gap) 28px 0;
    }
    .notice {
      display: flex;
      align-items: center;
      gap: 6px;
      width: 100%;
      padding: 8px 16px;
      background: var(--mvr-notice);
      color: var(--mvr-notice-text);
      font-size: 13px;
    }
    ion-icon {
      flex: none;
      font-size: 16px;
    }
  `,
})
export class CommonPassengerEditorPage {
  private readonly logger = getLogger('CommonPassengerEditorPage');
  private readonly service = inject(CommonFlightPassengerService);
  private readonly employees = inject(GpEmployeeManageHttpService);
  private readonly departments = inject(DepartmentPresence);
  private readonly alert = inject(AlertService);
  private readonly actionSheet = inject(ActionSheetService);
  private readonly popWindow = inject(PopWindowService);
  private readonly loading = inject(LoadingService);
  private readonly leave = injectLeavePage();
  private readonly destroyRef = inject(DestroyRef);
  private readonly params = inject(ActivatedRoute).snapshot.queryParams;

  /**
   * The fields below build on each other, and initialisers run from top to bottom, so their order
   * matters: `isEdit` decides `opened`, which gives `passenger`, which the documents and
   * requirements use.
   */
  protected readonly isEdit = this.params['mode'] === 'Edit';
  protected readonly isOnBusiness = isTrue(this.params['isOnBusiness']);
  /**
   * Kept beside `passenger` because `getEdited` and `keepEdit` both take the passenger the page
   * was opened with, whereas the form is filled from what `getEdited` returned.
   */
  private readonly opened: CommonFlightPassenger | undefined = this.isEdit
    ? this.params['passenger']
    : undefined;
  protected readonly passenger = this.opened && this.service.getEdited(this.opened);
  /**
   * The organisation's requirements for passengers; empty for private trips. This is a copy, because
   * `getConfig` returns the same object before and after the travel policy has loaded, and a signal notices
   * only a new object.
   */
  protected readonly config = computed(() => ({
    ...(this.isEdit && this.isOnBusiness && this.service.getConfig()),
  }));
  protected readonly form = newPassengerForm();
  private readonly view = injectFormView(this.form);
  /** Dates and flights of the booking. The passenger's document must be valid for them. */
  protected readonly trip = toSignal(
    inject(CommonFlightSearchService)
      .getData<IntFlightSearchContext>(IntFlightPageKeys.fillOrder)
      .pipe(map(journeyOf)),
    { initialValue: journeyOf(undefined) },
  );
  protected readonly pickers = new PassengerPickers(this.form);
  /**
   * Gets the `trip` signal itself, not its value, because the booking's data may arrive after this
   * line has run.
   */
  protected readonly documents = new PassengerDocuments(this.form, this.trip, this.passenger?.orginDoc ?? []);
  /**
   * On a business trip, a passenger who already has a department always needs the field. For one
   * without, it is dropped only when `hasNoDepartments()` is true. On a private trip it is never
   * needed.
   */
  private readonly needsDepartment = computed(
    () => this.isOnBusiness && (!!this.passenger?.belongedDeptId || !this.departments.hasNoDepartments()),
  );
  /**
   * The rows are rebuilt when the department need or the requirements change. The actions are
   * closures, so `approval` reads the departure date when it is called, not when the rows are
   * built.
   */
  protected readonly groups = computed(() =>
    passengerRows(this.needsDepartment(), this.config(), {
      department: () => this.pickers.selectDepartment(),
      nation: () => this.pickers.selectNation(),
      doc: () => void this.documents.selectDoc(),
      gender: () => this.selectGender(),
      approval: () =>
        this.pickers.selectApproval(this.passenger?.employeeId ?? '', this.trip().departureDate),
      project: () => this.pickers.selectProject(),
    }),
  );
  /**
   * `getRawValue` also includes disabled controls, which the value emitted by `valueChanges`
   * leaves out. The subscription starts here, before the constructor fills the form, so the
   * passenger's data reaches this signal.
   */
  protected readonly fields = toSignal(this.form.valueChanges.pipe(map(() => this.form.getRawValue())), {
    initialValue: this.form.getRawValue(),
  });
  /**
   * `doneClick` counts the keys of this object, so a field that is in order must have no key at
   * all. An entry with an empty text would still block saving.
   */
  private readonly problems = computed(() =>
    problemsOf(this.fields(), {
      needsDepartment: this.needsDepartment(),
      ...this.trip(),
      ...requirementsOf(this.config(), this.passenger),
    }),
  );
  /**
   * Lives as long as the page, so a second attempt after a failed save goes through the same
   * creator.
   */
  protected readonly creator = new ColleagueCreator();
  /** True once the passenger is being saved: another tap while the page closes must not save them again. */
  private isSaving = false;

  constructor() {
    addIcons({ informationCircleOutline });
    // Looked up only when `needsDepartment` depends on the answer. A known department already
    // settles it.
    if (this.isOnBusiness && !this.passenger?.belongedDeptId) this.departments.look();
    // A new employee starts with an empty form, so nothing below applies.
    if (!this.passenger) return;
    this.form.patchValue(fieldsOf(this.passenger));
    this.documents.checkAfter(this.pickers.nation$);
    // Remembers the code for which the name is requested, to compare it when the answer arrives.
    const { airlineCode } = this.form.getRawValue();
    if (!airlineCode) return;
    inject(IntAirlineNameService)
      .getInternationalAirlineName(airlineCode)
      .pipe(take(1), takeUntilDestroyed())
      .subscribe(airlineName => {
        // The user may have changed the airline meanwhile. If the request was for `CA` and the
        // form now holds `MU`, the late name is dropped, so code and name can't disagree.
        if (this.form.value.airlineCode === airlineCode) this.form.patchValue({ airlineName });
      });
  }

  /**
   * An error shows only once the field has been both changed and left, so an untouched form isn't
   * full of errors. The result is an empty string otherwise.
   */
  protected readonly errorOf = (field: keyof PassengerFields): string => {
    const { dirty, touched } = this.form.controls[field];
    return (dirty && touched && this.problems()[field]) || '';
  };

  protected showNameNotice(): void {
    const componentProps = { title: '填写姓名说明', subTitle: '姓名填写说明:', content: nameNotice };
    void this.popWindow.show({ component: CommonMessageWindowComponent, componentProps }, false);
  }

  private selectGender(): void {
    const genders = [
      { key: 'Female', value: '女' },
      { key: 'Male', value: '男' },
    ];
    // The sheet gets the current choice by its label, while the form stores the key: `Male` in the
    // form gives `男` here. Without a gender it is `undefined`.
    const current = genders.find(({ key }) => key === this.form.value.gender)?.value;
    const choose = ({ key }: { key: string }) => this.form.patchValue({ gender: key });
    void this.actionSheet.present(genders, choose, undefined, undefined, current);
  }

  protected doneClick(): void {
    if (this.isSaving) return;
    const missing = Object.keys(this.problems()) as (keyof PassengerFields)[];
    if (missing.length) {
      // `errorOf` hides the errors of fields the user hasn't touched. Setting both marks makes all
      // the missing ones visible.
      for (const field of missing) {
        this.form.controls[field].markAsTouched();
        this.form.controls[field].markAsDirty();
      }
      void this.alert.showAlertWithSingleButton({ message: '请填写完整!' });
      return this.view.showFirstError();
    }
    // The departure date is passed along with the fields, and the passenger type checked next
    // comes from this result.
    const passenger = passengerOf(this.fields(), this.trip().departureDate, this.passenger);
    if (passenger.passengerType !== 'Adult') {
      void this.alert.showAlertWithSingleButton({ message: '当前仅支持成人订票!' });
      return;
    }
    // Set only after the checks, so a rejected form can be corrected and submitted again. An edit
    // never resets it, because the page closes. Only a failed `add` does.
    this.isSaving = true;
    if (!this.isEdit) return this.add(passenger);
    if (this.opened) this.service.keepEdit(this.opened, passenger);
    void this.leave();
  }

  /**
   * Nothing is sent until `subscribe`. The creator yields the new employee's id, with which the
   * full record is fetched, and a failure of either step ends in the same error handler.
   */
  private add(passenger: CommonFlightPassenger): void {
    const saved$ = this.creator
      .add(addRequestOf(passenger), this.employees.addEmployee)
      .pipe(switchMap(id => this.employees.getEmployeeForTravelInfo(id)));
    this.loading
      .cover('正在保存...', saved$)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: employee => {
          // The passenger is identified by `employeeId`, which the fetched record holds as `id`.
          this.service.updatePassenger({ ...employee, employeeId: employee.id });
          void this.leave();
        },
        error: (error: unknown) => {
          // Reset before the early return below, so the user can try again after any kind of
          // error.
          this.isSaving = false;
          this.logger.warn('addEmployee', error);
          // Only a business error has a message for the user here. Others are just logged by this
          // page.
          if (!isBusinessError(error)) return;
          void this.alert.showAlertWithSingleButton({ message: escapeHtml(error.message) });
        },
      });
  }
}
