import { FormControl, FormGroup } from '@angular/forms';
import { AppRegex, DocType } from '@app/core/constants';
import type { AddEmployeeRequest, TravellerDoc } from '@app/people/records';
import { DateUtils } from '@app/shared/format/dates/date-utils';
import { expiryOf, expiryForNumber, travelDocument } from '@app/shared/format/documents/travel-document';
import { trimmed } from '@app/shared/format/forms/blanks';
import type { CommonFlightPassenger, CommonFlightPassengerConfig } from '../../booking-records';
import { getPassengerTypeByAge, nameProblemOf } from '../passenger-rules';
import { type JourneyDays, isDocValidAbroad, docRequirementsAbroad } from '../doc-requirements';

const text = () => new FormControl('', { nonNullable: true });

export function newPassengerForm() {
  return new FormGroup({
    surnameEn: text(),
    givenNameEn: text(),
    mobile: text(),
    belongedDeptId: text(),
    belongedDeptName: text(),
    countryCode: text(),
    docType: text(),
    docNo: text(),
    docExpiredDate: text(),
    birthday: text(),
    gender: text(),
    approvalNo: text(),
    projectId: text(),
    projectName: text(),
    hasCard: new FormControl(false, { nonNullable: true }),
    airlineCode: text(),
    airlineName: text(),
    cardNo: text(),
    cardId: text(),
  });
}
export type PassengerForm = ReturnType<typeof newPassengerForm>;
export type PassengerFields = ReturnType<PassengerForm['getRawValue']>;

export interface PassengerRequirements extends JourneyDays {
  needsDepartment: boolean;
  /** The passenger's mobile number before the user changes it. It may be one from abroad. */
  storedMobile?: string | null;
  needsApproval?: boolean;
  /** True if the user types the number of the travel approval instead of choosing it from a list. */
  typesApproval?: boolean;
  needsProject?: boolean;
}

/**
 * Reads from the organisation's config and the passenger's record what the form requires. Exempt passengers
 * (`inApprovalWhiteList`) need no travel approval.
 */
export const requirementsOf = (
  config: CommonFlightPassengerConfig,
  passenger: CommonFlightPassenger | undefined,
): Omit<PassengerRequirements, 'needsDepartment' | keyof JourneyDays> => ({
  storedMobile: passenger?.mobile,
  needsApproval: config.approvalEnabled && config.approvalRequired && !passenger?.inApprovalWhiteList,
  typesApproval: config.inputApprovalNoEnabled,
  needsProject: config.projectEnabled && config.projectRequired,
});

const expiryText = ({ docType, docExpiredDate }: PassengerFields) => {
  if (!docType || docType === DocType.passport)
    return '为了您能顺利出行，请确保旅行结束日期至少比证件有效期早6个月';
  return docExpiredDate ? '证件在行程结束前到期' : '请选择证件有效期';
};

/** Returns an error message for each field that is missing or wrong. */
export function problemsOf(
  typed: PassengerFields,
  requirements: PassengerRequirements,
): Partial<Record<keyof PassengerFields, string>> {
  const fields = trimmed(typed);
  const { surnameEn, givenNameEn, mobile, birthday, hasCard } = fields;
  const problems: Partial<Record<keyof PassengerFields, string | false>> = {
    surnameEn: nameProblemOf(surnameEn, fields, requirements.departureDate),
    givenNameEn: nameProblemOf(givenNameEn, fields, requirements.departureDate),
    mobile: !mobile
      ? '必填项'
      : mobile !== requirements.storedMobile && !AppRegex.mobile.test(mobile) && '请填写有效的手机号码',
    belongedDeptName: requirements.needsDepartment && !fields.belongedDeptId && '请选择部门',
    countryCode: !fields.countryCode && '请选择国籍',
    docType: !fields.docType && '请选择证件类型',
    docNo: !fields.docNo && '请输入证件号',
    docExpiredDate: !isDocValidAbroad(fields, requirements) && expiryText(fields),
    birthday: !birthday && '请选择出生日期',
    gender: !fields.gender && '请选择性别',
    approvalNo:
      !!requirements.needsApproval &&
      !fields.approvalNo &&
      (requirements.typesApproval ? '请填写审批单号' : '请选择审批单'),
    projectName: !!requirements.needsProject && !fields.projectId && '请选择关联项目',
    airlineName: hasCard && !fields.airlineName && '请选择航空公司',
    cardNo: hasCard && !fields.cardNo && '请输入常旅客卡号',
  };
  return Object.fromEntries(Object.entries(problems).filter(([, problem]) => problem));
}

/**
 * The frequent-flyer card for this booking: the chosen one, or else the first stored one. Undefined if the
 * user has switched the card off.
 */
export function cardOf({ cardToggleChecked, aeroplanCard, aeroplanCards }: CommonFlightPassenger) {
  const card = cardToggleChecked === false ? undefined : (aeroplanCard ?? aeroplanCards?.[0]);
  return card?.airlineCode ? card : undefined;
}

export function fieldsOf(passenger: CommonFlightPassenger): Partial<PassengerFields> {
  const { doc } = passenger;
  const card = cardOf(passenger);
  return {
    surnameEn: passenger.surnameEn ?? '',
    givenNameEn: passenger.givenNameEn ?? '',
    mobile: passenger.mobile ?? '',
    belongedDeptId: passenger.belongedDeptId ?? '',
    belongedDeptName: passenger.belongedDeptName ?? '',
    countryCode: doc?.countryCode ?? '',
    docType: doc?.docType ?? '',
    docNo: doc?.docNo ?? '',
    docExpiredDate: DateUtils.getYearMmDd(doc?.docExpiredDate),
    birthday: DateUtils.getYearMmDd(doc?.birthday),
    gender: doc?.gender ?? '',
    approvalNo: passenger.approvalNo ?? '',
    projectId: passenger.projectId ?? '',
    projectName: passenger.projectName ?? '',
    hasCard: !!card,
    airlineCode: card?.airlineCode ?? '',
    cardNo: card?.cardNo ?? '',
    cardId: card?.id ?? '',
  };
}

/**
 * Returns the number and expiry date that the form shows after the user has chosen another document type. If
 * the passenger has a stored document of that type, both come from it. Otherwise a number that the user has
 * typed stays, but not the number of another stored document.
 */
export function documentFor(
  docType: string,
  typed: Pick<PassengerFields, 'docNo' | 'docExpiredDate'> & { countryCode?: string },
  stored: readonly TravellerDoc[],
  days: JourneyDays = {},
): Pick<PassengerFields, 'docNo' | 'docExpiredDate'> {
  const own = travelDocument(
    stored,
    { nationality: typed.countryCode },
    docRequirementsAbroad(days, [docType]),
  );
  if (own) return { docNo: own.docNo ?? '', docExpiredDate: expiryOf(own) };
  const docNo = stored.some(doc => doc.docNo === typed.docNo) ? '' : typed.docNo;
  return { docNo, docExpiredDate: expiryForNumber(stored, { docType, docNo }, typed.docExpiredDate) };
}

export function passengerOf(
  typed: PassengerFields,
  departureDate: string | undefined,
  edited: CommonFlightPassenger = {},
): CommonFlightPassenger {
  const fields = trimmed(typed);
  const { docType, docNo, docExpiredDate, countryCode, birthday, gender } = fields;
  const { hasCard, airlineCode, cardNo, cardId } = fields;
  return {
    ...edited,
    surnameEn: fields.surnameEn,
    givenNameEn: fields.givenNameEn,
    mobile: fields.mobile,
    // Null means that the passenger has none. The gateway would take an empty text for a value.
    belongedDeptId: fields.belongedDeptId || null,
    belongedDeptName: fields.belongedDeptName || null,
    approvalNo: fields.approvalNo || null,
    projectId: fields.projectId || null,
    projectName: fields.projectName || null,
    passengerType: getPassengerTypeByAge(birthday, departureDate),
    doc: { docType, docNo, docExpiredDate, countryCode, birthday, gender },
    aeroplanCard: hasCard && airlineCode && cardNo ? { id: cardId, airlineCode, cardNo } : undefined,
    cardToggleChecked: hasCard,
  };
}

export function addRequestOf(passenger: CommonFlightPassenger): AddEmployeeRequest {
  const { doc = {}, belongedDeptId, ...fields } = passenger;
  const { docNo, docType = '', docExpiredDate, birthday, gender, countryCode } = doc;
  return {
    ...(fields as AddEmployeeRequest),
    employeeDocs: [{ docNo, docType, expiredDate: docExpiredDate }],
    birthday,
    gender,
    nationality: countryCode,
    departmentId: belongedDeptId ?? undefined,
  };
}
