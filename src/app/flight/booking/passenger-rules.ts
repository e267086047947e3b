import { AppRegex, DocType, PassengerAgeType, PassengerType } from '@app/core/constants';
import type { FrequentTraveller, PersonName, TravelEmployee, TravellerDoc } from '@app/people/records';
import { DateUtils } from '@app/shared/format/dates/date-utils';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { domesticFlightDocRequirements } from '@app/shared/format/documents/domestic-flight-doc-requirements';
import { IdCardUtils } from '@app/shared/format/documents/id-card-utils';
import { isChineseNameDoc, isDocFieldRequired } from '@app/shared/format/documents/traveller-documents';
import { docFaultOf, isWrongIdNumber } from '@app/shared/format/documents/travel-document';
import { FlightFeeDetailUtils } from '@app/shared/format/flight/flight-fee-detail-utils';
import { PassengerNameUtils } from '@app/shared/format/names/passenger-name-utils';
import { nameOf } from '@app/shared/format/names/passenger-names';
import type {
  FillOrderPassenger,
  FlightFillOrderConfigStatus,
  FlightPassenger,
  OrganisationPassenger,
} from '../shared/booking-records';

/** Data about the trip that the booking form needs to check the passengers. */
export interface PassengerContext {
  /** "YYYY-MM-DD" of the first flight. */
  readonly departureDate: string;
  /** "YYYY-MM-DD" of the last flight: documents have to be valid until then. */
  readonly lastDay: string;
  /**
   * The systems from which the fares of the chosen cabins come, one for each route. Some sell no tickets for
   * children.
   */
  readonly priceSources: readonly (string | undefined)[];
  readonly config: FlightFillOrderConfigStatus;
}

/**
 * Returns the passenger's age group and fare type on the day of the flight. A passenger without a birthday
 * counts as an adult: child fares are requested only for a known age.
 */
export function passengerKindsOf(
  birthday: string | undefined,
  departureDate: string,
): Required<Pick<FlightPassenger, 'passengerAgeType' | 'passengerType'>> {
  const passengerAgeType = birthday
    ? FlightFeeDetailUtils.getPassengerType(birthday, departureDate)
    : PassengerAgeType.adult;
  const isChild = passengerAgeType === PassengerAgeType.child;
  const isInfant = passengerAgeType === PassengerAgeType.infant;
  return {
    passengerAgeType,
    passengerType: isChild ? PassengerType.Child : isInfant ? PassengerType.Infant : PassengerType.Adult,
  };
}

const agesOn = (birthday: string, departureDate: string) => ({
  years: dayjs(departureDate).diff(birthday, 'year'),
  days: dayjs(departureDate).diff(birthday, 'day'),
});

export const canBookingChildAndInfant = (priceSource: string | undefined): boolean =>
  ['IBEPLUS', 'GP'].includes((priceSource ?? '').toUpperCase());

/** Returns why a passenger with this birthday may not fly in the chosen cabins, or an empty text. */
export function checkBirthdayError(
  birthday: string | undefined,
  departureDate: string,
  priceSources: readonly (string | undefined)[],
): string {
  if (!birthday) return '';
  const { years, days } = agesOn(birthday, departureDate);
  if (days < 14) return '未满14天的婴儿不能乘机';
  if (years > 12 || priceSources.every(canBookingChildAndInfant)) return '';
  return years <= 2 ? '该舱位无法预订婴儿票，请重新查询' : '该舱位无法预订儿童票，请重新查询';
}

type Checked = FillOrderPassenger & Pick<OrganisationPassenger, 'verifyIdentityBankCode' | 'budgetUnitCode'>;

/**
 * How the booking form checks a passenger: which data it requires, and how it words the errors. Corporate and
 * government bookings differ in this.
 */
export interface PassengerRequirements {
  /**
   * Whether the error text names a missing nationality ("国籍信息"). Otherwise, it only says that the document is
   * incomplete ("证件信息").
   */
  readonly namesNationality: boolean;
  /**
   * Whether the passenger needs no travel approval. If the gateway sends no `inApprovalWhiteList`, corporate
   * passengers need one and government passengers don't.
   */
  isApprovalExempt(passenger: Checked): boolean;
  /** Names the missing proof that the passenger is a civil servant; empty if nothing is missing. */
  missingProof(passenger: Checked, config: FlightFillOrderConfigStatus): string;
}

export const tmcPassengerRequirements: PassengerRequirements = {
  namesNationality: true,
  isApprovalExempt: passenger => !!passenger.inApprovalWhiteList,
  missingProof: () => '',
};
export const gpPassengerRequirements: PassengerRequirements = {
  namesNationality: false,
  isApprovalExempt: passenger => passenger.inApprovalWhiteList !== false,
  missingProof: ({ budgetUnitCode, verifyIdentityBankCode }, { isPersonallyPay }) => {
    if (budgetUnitCode || verifyIdentityBankCode) return '';
    // If the traveller pays, only the bank of the official card can prove that they are a civil servant.
    // Otherwise, the user chooses between the bank and a paying unit.
    return isPersonallyPay ? '发卡行' : '验证方式';
  },
};
export const gpSkPassengerRequirements: PassengerRequirements = {
  namesNationality: false,
  isApprovalExempt: () => true,
  missingProof: ({ verifyIdentityBankCode }) => (verifyIdentityBankCode ? '' : '发卡行'),
};

/**
 * Returns the names of the missing or wrong fields, in the order in which the error text lists them. On
 * business trips, the project and the travel approval may be among them.
 */
export function missingItemsOf(
  passenger: Checked,
  requirements: PassengerRequirements,
  { config, departureDate, lastDay, priceSources }: PassengerContext,
  isOnBusiness: boolean,
): string[] {
  const { docType, docExpiredDate: expiredDate } = passenger;
  const lacksNationality = isDocFieldRequired(docType, 'nationality') && !passenger.nationality;
  const lacksDocument =
    !passenger.docNo ||
    isWrongIdNumber(passenger) ||
    !!docFaultOf({ docType, expiredDate }, passenger, domesticFlightDocRequirements(lastDay)) ||
    (lacksNationality && !requirements.namesNationality);
  const lacksApproval =
    config.approvalRequired && !passenger.approvalNo && !requirements.isApprovalExempt(passenger);
  const isMobileWrong = !!passenger.mobile && !AppRegex.mobile.test(passenger.mobile);
  return [
    !passenger.passengerName && '乘机人姓名',
    passenger.inValidDocMsg,
    lacksDocument && '证件信息',
    lacksNationality && requirements.namesNationality && '国籍信息',
    isOnBusiness && config.projectRequired && !passenger.projectId && '所属项目',
    isOnBusiness && lacksApproval && '审批单',
    !passenger.gender && '性别',
    !passenger.birthday && '出生日期',
    requirements.missingProof(passenger, config),
    isMobileWrong && '乘机人手机格式错误',
    checkBirthdayError(passenger.birthday, departureDate, priceSources),
  ].filter(item => !!item) as string[];
}

/**
 * Returns the error text that the booking form shows for a passenger. It lists the missing fields, and is
 * empty if none is missing.
 */
function passengerErrorOf(name: string | undefined, missing: readonly string[]): string {
  return missing.length ? `${name ? `${name}:` : ''} ${missing.join(',')}` : '';
}

function isNameChinese(passenger: FlightPassenger): boolean {
  if (passenger.passengerName) return AppRegex.cnName.test(passenger.passengerName);
  return isChineseNameDoc(passenger.docType, passenger.nationality);
}

/**
 * Returns the passenger with the fare type and error texts for this trip. Call it again after each edit, and
 * for passengers from an earlier booking: their error texts are about other flights.
 */
export function checkedPassenger<T extends Checked>(
  passenger: T,
  requirements: PassengerRequirements,
  context: PassengerContext,
  isOnBusiness: boolean,
): T {
  const { canBookingForOthers, canAddEmployee } = context.config;
  const checked: T = {
    ...passenger,
    ...passengerKindsOf(passenger.birthday, context.departureDate),
    inValidDocMsg: isOnBusiness
      ? PassengerNameUtils.getPassengerNameByDocType(
          isNameChinese(passenger),
          passenger,
          !!canBookingForOthers,
          !!canAddEmployee,
        ).inValidDocMsg
      : '',
  };
  const missing = missingItemsOf(checked, requirements, context, isOnBusiness);
  return { ...checked, errorMsg: passengerErrorOf(checked.passengerName, missing) };
}

/** The passenger fields that a document fills in. An ID card also gives birthday and gender. */
export function documentFieldsOf(
  doc: TravellerDoc | undefined,
): Partial<Pick<FlightPassenger, 'docType' | 'docNo' | 'docExpiredDate' | 'birthday' | 'gender'>> {
  if (!doc) return {};
  const card = doc.docType === DocType.idCard ? IdCardUtils.getIdcardInfo(doc.docNo) : undefined;
  return {
    docType: doc.docType,
    docNo: doc.docNo,
    docExpiredDate: doc.expiredDate ? DateUtils.getYearMmDd(doc.expiredDate) : undefined,
    ...(card && card.birthday !== 'undefined' && { birthday: card.birthday, gender: card.gender }),
  };
}

/**
 * Returns the name in the language of the document. Without a document, returns the Chinese name, or else the
 * English one.
 */
export function ticketName(
  person: PersonName & { nationality?: string },
  doc: TravellerDoc | undefined,
): string {
  if (doc) return nameOf(person, isChineseNameDoc(doc.docType, person.nationality));
  return nameOf(person, true) || nameOf(person, false);
}

/** Converts a colleague to a passenger without error texts: `checkedPassenger` adds them. */
export function passengerOfEmployee(employee: TravelEmployee, lastDay: string): FillOrderPassenger {
  const doc = PassengerNameUtils.getDefaultDoc(employee, lastDay);
  return {
    ...employee,
    passengerType: undefined,
    employeeId: employee.id,
    belongedDeptId: employee.departmentId,
    belongedDeptName: employee.departmentName,
    wasEmployee: true,
    ...documentFieldsOf(doc),
    passengerName: ticketName(employee, doc),
  };
}

/** Converts a frequent traveller to a passenger without error texts: `checkedPassenger` adds them. */
export function passengerOfTraveller(
  { docs, ...traveller }: FrequentTraveller,
  lastDay: string,
): OrganisationPassenger {
  const doc = PassengerNameUtils.getDefaultDoc({ ...traveller, employeeDocs: docs }, lastDay);
  return {
    ...traveller,
    employeeDocs: docs,
    wasEmployee: false,
    ...documentFieldsOf(doc),
    passengerName: ticketName(traveller, doc),
  };
}

export function passengerCountsOf(passengers: readonly Pick<FlightPassenger, 'passengerType'>[]) {
  const count = (type: PassengerType) =>
    passengers.filter(({ passengerType }) => passengerType === type).length;
  return {
    adultCount: count(PassengerType.Adult),
    childCount: count(PassengerType.Child),
    infantCount: count(PassengerType.Infant),
  };
}
