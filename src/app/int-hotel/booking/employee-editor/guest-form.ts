import { FormControl, FormGroup, type ValidatorFn, Validators } from '@angular/forms';
import type { TripCost } from '@app/approval/trip-cost/trip-cost';
import { AppRegex, DocType } from '@app/core/constants';
import { idCardIfAny } from '@app/hotel/booking/guests/customer-editor/new-guest-form';
import type { AddEmployeeRequest, TravelEmployee } from '@app/people/records';
import { chinesePartsOf } from '@app/people/travellers/chinese-name';
import { DateUtils } from '@app/shared/format/dates/date-utils';
import { removeEmptyFields } from '@app/shared/format/empty-fields';
import { isBlank, required, trimmed } from '@app/shared/format/forms/blanks';
import { NameUtils } from '@app/shared/format/names/name-utils';

const text = (value: string | null | undefined = '', ...validators: ValidatorFn[]) =>
  new FormControl(value ?? '', { nonNullable: true, validators });
const english = [required, Validators.pattern(AppRegex.notCnName)];

/**
 * The form for a guest of an international hotel, who needs an English name. The fields for the document,
 * birthday, gender and nationality are used only if the user creates a new colleague.
 */
export function newGuestForm(guest?: TravelEmployee) {
  const docType = text(DocType.idCard);
  const { departmentId, departmentName, projectId, projectName, approvalId, approvalNo } = guest ?? {};
  const cost: Partial<TripCost> = {
    departmentId,
    departmentName,
    projectId,
    projectName,
    approvalId,
    approvalNo,
  };
  return new FormGroup({
    name: text(guest?.surnameCn && NameUtils.getName(guest)),
    surnameEn: text(guest?.surnameEn, ...english),
    givenNameEn: text(guest?.givenNameEn, ...english),
    mobile: text(guest?.mobile, Validators.pattern(AppRegex.mobile)),
    cost: new FormControl(cost, { nonNullable: true }),
    docType,
    docNo: text('', idCardIfAny(docType)),
    birthday: text(),
    gender: text(),
    nationality: text('CN'),
  });
}

export type GuestForm = ReturnType<typeof newGuestForm>;

/** Changes the guest for this booking only; fields that the form does not show keep their values. */
export function editedGuest(form: GuestForm, guest: TravelEmployee): TravelEmployee {
  const { surnameEn, givenNameEn, mobile, cost } = form.getRawValue();
  const names = trimmed({ surnameEn, givenNameEn });
  return { ...guest, ...names, mobile, ...cost, nationality: guest.nationality || 'CN' };
}

/** The request that creates the colleague, without empty fields. */
export function newColleague(form: GuestForm): AddEmployeeRequest {
  const { cost, ...texts } = form.getRawValue();
  const fields = trimmed(texts);
  const { docNo, docType } = fields;
  const birthday = DateUtils.getYearMmDd(fields.birthday);
  const chinese = AppRegex.cnName.test(fields.name) && chinesePartsOf(fields.name);
  return {
    ...removeEmptyFields({ ...fields, ...cost, birthday, ...chinese }),
    employeeDocs: docNo ? [{ docNo, docType }] : [],
    wasGreenChannel: false,
  };
}

/** The message for errors that the form itself does not show. */
export function missingInForm({ controls }: GuestForm): string {
  const { surnameEn, givenNameEn, cost } = controls;
  return [
    cost.errors?.['missing'].includes('department') && '请选择部门',
    [surnameEn, givenNameEn].some(({ value }) => isBlank(value)) && '请完善英文名',
  ]
    .filter(Boolean)
    .join();
}
