import { Injectable, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup } from '@angular/forms';
import type { CostPolicy, TripCost } from '@app/approval/trip-cost/trip-cost';
import { AppRegex } from '@app/core/constants';
import { ToastService } from '@app/core/feedback/toast.service';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { trimmed } from '@app/shared/format/forms/blanks';
import { FormUtils } from '@app/shared/format/forms/form-utils';
import { PassengerNameUtils } from '@app/shared/format/names/passenger-name-utils';
import { nameOf } from '@app/shared/format/names/passenger-names';
import type { OrganisationPassenger } from '../../shared/booking-records';
import { FlightPassengerEditService } from '../fill-order/flight-passenger-edit.service';
import { checkBirthdayError, passengerKindsOf } from '../passenger-rules';
import { DocumentEditing } from './document-editing';
import { withTypedDocument } from './document-form';
import { newNameForm, setNameLanguage } from './name-form';

const costOf = (passenger: OrganisationPassenger): Partial<TripCost> => ({
  departmentId: passenger.belongedDeptId,
  departmentName: passenger.belongedDeptName,
  projectId: passenger.projectId,
  projectName: passenger.projectName,
  approvalId: passenger.approvalId,
  approvalNo: passenger.approvalNo,
});
const nobody: OrganisationPassenger = { passengerName: '', wasEmployee: false };

/** State of the passenger editor in an organisation's booking. */
@Injectable() // provided by the editor: each visit starts fresh
export class PassengerEditingService {
  private readonly edits = inject(FlightPassengerEditService);
  private readonly router = inject(RouterService);
  private readonly toast = inject(ToastService);
  private readonly logger = getLogger('PassengerEditingService');
  private isHandedOver = false;

  readonly passenger = this.edits.passenger ?? nobody;
  readonly isOnBusiness = this.edits.isOnBusiness;
  readonly departureDate = this.edits.departure;
  readonly priceSource = this.edits.priceSource[0] ?? '';
  readonly config = this.edits.config;
  readonly costPolicy: CostPolicy = { ...this.config, inputApprovalNoEnabled: this.config.canInputApproval };
  /**
   * Whether the booking must be for the travellers of a travel approval. The approval can't be changed here.
   */
  readonly isApprovalFixed = this.edits.useExternalParams;

  readonly names = newNameForm();
  readonly document = new DocumentEditing(this.passenger, {
    docs: this.passenger.employeeDocs ?? [],
    canCorrect: this.edits.useExternalParams,
    checkBirthday: ({ value }) => {
      const birthdayError = checkBirthdayError(value, this.departureDate, this.edits.priceSource);
      return birthdayError ? { age: birthdayError } : null;
    },
    lastDay: this.edits.lastDay,
  });
  readonly cost = new FormControl<Partial<TripCost>>(costOf(this.passenger), { nonNullable: true });
  readonly form = new FormGroup({ names: this.names, document: this.document.form, cost: this.cost });

  /**
   * On business trips, the passenger is a colleague, whose saved name can't be changed here. `passengerName`
   * is this name in the language of the document. If the colleague has none, `passengerName` is empty, and
   * `inValidDocMsg` contains the error text.
   */
  readonly nameOnFile = computed(() =>
    PassengerNameUtils.getPassengerNameByDocType(
      this.document.isCNMode(),
      this.passenger,
      !!this.config.canBookingForOthers,
      !!this.config.canAddEmployee,
    ),
  );

  constructor() {
    // After a reload of the editor there is no passenger to edit: go back to the booking form.
    if (!this.edits.passenger) void this.router.back(true);
    const { passengerName } = this.passenger;
    this.useNames();
    // Shows the Chinese name as the user left it when they last edited this passenger: they may have
    // corrected it to match the document.
    if (AppRegex.cnName.test(passengerName)) this.names.patchValue({ chinese: { name: passengerName } });
    this.document.renamed$.pipe(takeUntilDestroyed()).subscribe(() => this.useNames());
  }

  get kinds() {
    return passengerKindsOf(this.document.form.controls.birthday.value, this.departureDate);
  }

  /**
   * Returns the passenger with the form's values. If something is missing, shows the errors and returns
   * `undefined`.
   */
  finish(reminder: string, proof?: FormGroup): OrganisationPassenger | undefined {
    const isNamed = !this.isOnBusiness || !!this.nameOnFile().passengerName;
    if (isNamed && !this.form.invalid && !proof?.invalid) return this.result();
    this.logger.info('表单校验失败', this.form.getRawValue());
    void this.toast.showToast(reminder);
    for (const form of [this.form, proof]) if (form) FormUtils.markFormAsTouched(form);
    return undefined;
  }

  /** Passes the passenger to the booking form and goes back. A second tap does nothing. */
  returnSelection(passenger: OrganisationPassenger): void {
    if (this.isHandedOver) return;
    this.isHandedOver = true;
    this.edits.updatePassenger(passenger);
    void this.router.back();
  }

  private result(): OrganisationPassenger {
    const document = this.document.result();
    return {
      ...this.passenger,
      ...document,
      ...(this.isOnBusiness ? this.businessFields() : this.typedName()),
      ...this.kinds,
      employeeDocs: withTypedDocument(this.passenger.employeeDocs ?? [], document, this.edits.lastDay),
    };
  }

  private businessFields(): Partial<OrganisationPassenger> & { passengerName: string } {
    const { departmentId, departmentName, ...cost } = this.cost.value;
    const { passengerName } = this.nameOnFile();
    return { ...cost, belongedDeptId: departmentId, belongedDeptName: departmentName, passengerName };
  }

  private typedName(): Partial<OrganisationPassenger> & { passengerName: string } {
    const { chinese, english } = this.names.getRawValue();
    if (this.document.isCNMode()) {
      const name = chinese.name.trim();
      return { name, passengerName: name };
    }
    const names = trimmed(english);
    return { ...names, passengerName: nameOf(names, false) };
  }

  private useNames(): void {
    const { passenger, names } = this;
    if (this.isOnBusiness) return names.disable();
    setNameLanguage(names, this.document.isCNMode());
    const typed = names.getRawValue();
    names.setValue({
      chinese: { name: nameOf(passenger, true) || typed.chinese.name },
      english: {
        surnameEn: passenger.surnameEn || typed.english.surnameEn,
        givenNameEn: passenger.givenNameEn || typed.english.givenNameEn,
      },
    });
  }
}
