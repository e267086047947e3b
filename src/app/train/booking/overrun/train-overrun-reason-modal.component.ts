/*
 * Asks for a reason for each check result with an overrun and closes with one text per traveller.
 * The rows are built once, when the inputs are set, and each row links a list of fixed reasons to
 * a free text. On confirming, the two fields are merged into the single text that the booking
 * request carries.
 */
import { Component, OnInit, input } from '@angular/core';
import {
  FormArray,
  FormControl,
  FormGroup,
  ReactiveFormsModule,
  ValidatorFn,
  Validators,
} from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import type { TrainTravellerPolicyCheck } from '@app/policy/records';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { required } from '@app/shared/format/forms/blanks';
import { shownError } from '@app/shared/format/forms/error-texts';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { injectFormView } from '@app/shared/ui/form-view';

export interface TrainOverrunReason {
  employeeId: string;
  overrunReasonText: string;
}

const others = '其他';
const greenChannel = '绿色通道';
export const trainOverrunReasons = [
  '出发或到达时间不合适',
  '公务出差，陪同领导',
  '无其它座席',
  '陪同客户',
  others,
];
/**
 * The error text in `otherTexts` repeats this number, so change both together.
 */
const maxLength = 100;

const newRow = (employeeId: string, isGreen: boolean, isRequired: boolean) => {
  const text = (value: string, ...rules: ValidatorFn[]) =>
    new FormControl(value, { nonNullable: true, validators: rules });
  const row = new FormGroup({
    employeeId: text(employeeId),
    overrunReason: text(isGreen ? others : '', ...(isRequired ? [required] : [])),
    otherReason: text(isGreen ? greenChannel : ''),
  });
  const { overrunReason, otherReason } = row.controls;
  // The first values are set before this subscription, so the prefilled text for the green channel
  // stays until the user picks a reason.
  overrunReason.valueChanges.subscribe(reason => {
    otherReason.setValidators(
      reason === others ? [Validators.maxLength(maxLength), ...(isRequired ? [required] : [])] : null,
    );
    // This has to follow `setValidators`, which doesn't revalidate by itself; `reset` does. It
    // also removes text typed for an earlier choice, which `confirm` would otherwise prefer to the
    // newly chosen reason.
    otherReason.reset('');
  });
  return row;
};

/**
 * Modal with a field for each traveller who exceeds the travel policy: the user enters the reasons. Closes
 * with all reasons, or with false if the user cancels.
 */
@Component({
  selector: 'train-oevrrun-modal',
  imports: [IonButton, IonSelect, IonSelectOption, IonTextarea, ReactiveFormsModule, ThrottleClickDirective],
  templateUrl: './train-overrun-reason-modal.component.html',
  styleUrl: './train-overrun-reason-modal.component.scss',
  host: { class: 'mvr-sheet' },
})
export class TrainOverrunReasonModalComponent implements OnInit {
  readonly result = input.required<TrainTravellerPolicyCheck>();
  readonly wasGreenChannel = input(false);

  protected readonly form = new FormGroup({
    reasons: new FormArray<ReturnType<typeof newRow>>([]),
  });
  protected readonly close = injectCloseWindow();
  protected readonly options = trainOverrunReasons;
  protected readonly others = others;
  protected readonly maxLength = maxLength;
  protected readonly errorOf = shownError;
  protected readonly reasonTexts = { required: '必选项' };
  protected readonly otherTexts = { required: '必填项', maxlength: '最多允许输入100个字符' };
  private readonly view = injectFormView(this.form);

  ngOnInit(): void {
    // If reasons aren't required, a row may stay blank, and its `overrunReasonText` is then an
    // empty string.
    const isRequired = !!this.result().overrunReasonTextRequired;
    for (const { passenger } of this.violations()) {
      // Rows are added in the order of `violations()`, so the row at an index belongs to the
      // violation at the same index. Both must keep the same filter and order.
      this.form.controls.reasons.push(newRow(passenger.employeeId ?? '', this.wasGreenChannel(), isRequired));
    }
  }

  protected violations() {
    return (this.result().checkResults ?? []).filter(({ overrun }) => overrun);
  }

  protected confirm(): void {
    this.form.markAllAsTouched();
    if (this.form.invalid) return this.view.showFirstError();
    // Free text wins over the chosen reason: "其他" with " 临时改期 " gives "临时改期", while "陪同客户" with an
    // empty text gives "陪同客户".
    const reasons: TrainOverrunReason[] = this.form
      .getRawValue()
      .reasons.map(({ employeeId, overrunReason, otherReason }) => ({
        employeeId,
        overrunReasonText: otherReason.trim() || overrunReason,
      }));
    void this.close(reasons);
  }
}
