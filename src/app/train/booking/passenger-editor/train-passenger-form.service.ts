import { Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { distinctUntilChanged, skip, startWith } from 'rxjs';
import type { TripCost } from '@app/approval/trip-cost/trip-cost';
import { DocType } from '@app/core/constants';
import { ToastService } from '@app/core/feedback/toast.service';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { docsToChoose } from '@app/shared/format/documents/travel-document';
import type { TrainPassenger } from '../../booking-records';
import { TrainFillOrderPassengerService } from '../passengers/train-fill-order-passenger.service';
import { type PassengerPolicy, TrainPassengerValidation } from '../passengers/train-passengers';
import {
  applyKind,
  applyName,
  editedPassenger,
  fillForm,
  hasFixedNumber,
  lockKnownFields,
  newPassengerForm,
  fillFromDocNo,
  fillFromStoredDoc,
} from './train-passenger-form';

interface Editing {
  passenger?: TrainPassenger;
  departureDate?: string;
  isOnBusiness?: boolean;
  configStatus?: PassengerPolicy;
  /** True if the travel approval came with the login link. The user can't choose another one here. */
  useExternalParams?: boolean;
}
const nobody: TrainPassenger = { id: '', employeeId: '', wasEmployee: false };

/**
 * State of the passenger editor. The booking form gets the edited passenger only when all fields are valid.
 */
@Injectable() // provided by the passenger editor
export class TrainPassengerFormService {
  private readonly passengers = inject(TrainFillOrderPassengerService);
  private readonly router = inject(RouterService);
  private readonly toast = inject(ToastService);
  private readonly logger = getLogger('TrainPassengerEditorPage');
  private readonly params: Editing = inject(ActivatedRoute).snapshot.queryParams;
  private isHandedOver = false;

  readonly passenger: TrainPassenger = {
    ...(this.params.passenger ?? nobody),
    country: this.params.passenger?.country || this.params.passenger?.nationality,
  };
  readonly isOnBusiness = !!this.params.isOnBusiness;
  readonly departureDate = this.params.departureDate ?? '';
  readonly isApprovalFixed = !!this.params.useExternalParams;
  private readonly policy = this.params.configStatus ?? {};
  readonly costPolicy: PassengerPolicy = {
    ...this.policy,
    approvalEnabled: this.policy.approvalEnabled || this.isApprovalFixed,
  };

  readonly person = newPassengerForm();
  readonly cost = new FormControl<Partial<TripCost>>(
    {
      departmentId: this.passenger.belongedDeptId,
      departmentName: this.passenger.belongedDeptName,
      projectId: this.passenger.projectId,
      projectName: this.passenger.projectName,
      approvalNo: this.passenger.approvalNo,
    },
    { nonNullable: true },
  );
  readonly form = new FormGroup({ person: this.person, cost: this.cost });
  private readonly kind = toSignal(this.person.controls.docType.valueChanges, { initialValue: '' });
  readonly choices = computed(() =>
    docsToChoose(this.passenger.employeeDocs ?? [], { day: this.departureDate, kinds: [[this.kind()]] }),
  );
  /**
   * Message if the passenger's record lacks the name that the chosen document needs. An ID card, for example,
   * needs the Chinese name.
   */
  readonly docErrors = signal('');

  constructor() {
    // After a reload the page no longer knows the passenger: go back to the booking form.
    if (!this.params.passenger) void this.router.back(true);
    const { person, passenger } = this;
    fillForm(person, passenger, this.departureDate);
    if (this.isOnBusiness) lockKnownFields(person, passenger);
    if (passenger.docType) this.rename();
    // If the user has edited this passenger before, they may have corrected the name for the ticket
    // (`passengerName`). `rename` has just replaced it by the name that is stored for this person, so put the
    // corrected name back.
    const { passengerName } = passenger;
    if (passengerName) person.patchValue({ passengerName });
    const changesOf = (name: 'docType' | 'country' | 'docNo') => {
      const control = person.controls[name];
      // Emit only when the value is a new one: `valueChanges` also emits when the form sets the same value
      // again.
      return control.valueChanges.pipe(
        startWith(control.value),
        distinctUntilChanged(),
        skip(1),
        takeUntilDestroyed(),
      );
    };
    changesOf('docType').subscribe(() => {
      applyKind(person, passenger, this.departureDate);
      this.rename();
    });
    changesOf('country').subscribe(() => {
      if (person.controls.docType.value === DocType.passport) this.rename();
    });
    changesOf('docNo').subscribe(() => {
      fillFromStoredDoc(person, passenger);
      fillFromDocNo(person);
    });
  }

  get isDocEnabled(): boolean {
    return !hasFixedNumber(this.passenger, this.person.controls.docType.value, this.departureDate);
  }

  /** Returns false if fields are missing. The editor then stays open. */
  confirm(): boolean {
    this.form.markAllAsTouched();
    if (this.form.invalid) return false;
    const passenger = this.result();
    const missing = TrainPassengerValidation.getPassengerErrorMessage(
      passenger,
      this.policy,
      this.departureDate,
    );
    if (missing || passenger.inValidDocMsg) {
      void this.toast.showToast(passenger.inValidDocMsg || `请完善: ${missing}`);
      return false;
    }
    if (this.isHandedOver) return true;
    this.isHandedOver = true;
    this.logger.info('confirm', passenger.id);
    this.passengers.update(passenger);
    void this.router.back();
    return true;
  }

  private result(): TrainPassenger {
    const { departmentId, departmentName, projectId, projectName, approvalNo } = this.cost.value;
    return {
      ...editedPassenger(this.person, this.passenger, this.departureDate),
      ...(this.isOnBusiness && {
        belongedDeptId: departmentId,
        belongedDeptName: departmentName,
        projectId,
        projectName,
        approvalNo,
      }),
      inValidDocMsg: this.docErrors(),
    };
  }

  private rename(): void {
    this.docErrors.set(applyName(this.person, this.passenger, this.policy));
  }
}
