import { Component, inject } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { TripCostComponent } from '@app/approval/trip-cost/trip-cost.component';
import type { TripCost } from '@app/approval/trip-cost/trip-cost';
import { AppRegex, DocType } from '@app/core/constants';
import { injectLeavePage } from '@app/core/navigation/leave-page';
import { FormUtils } from '@app/shared/format/forms/form-utils';
import { NameUtils } from '@app/shared/format/names/name-utils';
import { CommonInputRowComponent } from '@app/shared/ui/common-input-row/common-input-row.component';
import { injectFormView } from '@app/shared/ui/form-view';
import type { HotelEmployeeGuest } from '@app/hotel/order-records';
import { HotelEmployeeMultipleService } from '../hotel-employee-multiple.service';

const nobody: HotelEmployeeGuest = { id: '' };

/** Department, project and travel approval of a guest, for this booking only. */
@Component({
  selector: 'app-guest-cost',
  imports: [CommonInputRowComponent, ReactiveFormsModule, TripCostComponent],
  template: `
    <form class="mvr-group" [formGroup]="form">
      <app-common-input-row readonly title="员工姓名（中）" placeholder="" [value]="name" />
      <app-trip-cost
        bizType="Hotel"
        formControlName="cost"
        label="费用归属"
        missingText="必填项"
        [policy]="policy"
        [employeeId]="guest.id"
        [startDate]="startDate"
        [approvalNeeded]="guest.inApprovalWhiteList !== true"
        [isLocked]="isLocked"
      >
        <app-common-input-row
          formControlName="mobile"
          title="手机号码"
          type="tel"
          placeholder="请输入手机号"
          clearInput
          [errorConfig]="{ pattern: '格式错误' }"
        />
      </app-trip-cost>
    </form>
  `,
})
export class GuestCostComponent {
  private readonly guestData = inject(HotelEmployeeMultipleService);
  private readonly leave = injectLeavePage();

  private readonly passedGuest = this.guestData.editEmployee;
  protected readonly guest = this.passedGuest ?? nobody;
  protected readonly name = NameUtils.getName(this.guest);
  protected readonly policy = this.guestData.corpHotelPolicy;
  protected readonly startDate = this.guestData.checkInDate;
  /**
   * The travel approval of a link login can't be changed, unless the travel policy lets users type an
   * approval number.
   */
  protected readonly isLocked = !this.guestData.canChangeApproval && !this.policy.inputApprovalNoEnabled;

  protected readonly form = new FormGroup({
    mobile: new FormControl(this.guest.mobile ?? '', {
      nonNullable: true,
      validators: Validators.pattern(AppRegex.mobile),
    }),
    cost: new FormControl<Partial<TripCost>>(
      {
        departmentId: this.guest.departmentId,
        departmentName: this.guest.departmentName,
        projectId: this.guest.projectId,
        projectName: this.guest.projectName,
        approvalId: this.guest.approvalId,
        approvalNo: this.guest.approvalNo,
      },
      { nonNullable: true },
    ),
  });
  private readonly view = injectFormView(this.form);

  private isConfirmed = false;

  confirm(): void {
    if (this.isConfirmed) return;
    if (this.form.invalid) {
      FormUtils.markFormAsTouched(this.form);
      return this.view.showFirstError();
    }
    this.isConfirmed = true;
    const { mobile, cost } = this.form.getRawValue();
    // Several booking forms can be open, in different tabs of the tab bar. All of them receive the edited
    // guest, but a form ignores it unless `editEmployee` is the guest that the form itself has passed to this
    // page. Another form may have replaced `editEmployee` since this page opened, so set it again.
    this.guestData.editEmployee = this.passedGuest;
    this.guestData.updateEditEmployee({ docType: DocType.idCard, ...this.guest, ...cost, mobile });
    void this.leave();
  }
}
