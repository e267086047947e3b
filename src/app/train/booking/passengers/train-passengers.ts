import { DocType, PassengerAgeType } from '@app/core/constants';
import type { FrequentTraveller, PersonName, TravelEmployee, TravellerDoc } from '@app/people/records';
import type { PolicyImplementMixed } from '@app/policy/policy-implement';
import { DateUtils } from '@app/shared/format/dates/date-utils';
import { DocValidationUtils } from '@app/shared/format/documents/doc-validation-utils';
import { readIdentityCard } from '@app/shared/format/documents/document-numbers';
import { railDocs } from '@app/shared/format/documents/rail-documents';
import { type DocHolder, docFaultOf, isWrongIdNumber } from '@app/shared/format/documents/travel-document';
import { isFromAcrossBorder } from '@app/shared/format/documents/traveller-documents';
import { FlightFeeDetailUtils } from '@app/shared/format/flight/flight-fee-detail-utils';
import { nameOf } from '@app/shared/format/names/passenger-names';
import type { TrainBookingPassenger, TrainPassenger, TrainPassengerInsurance } from '../../booking-records';

/**
 * The organisation's settings for the passengers of a business trip. For example, the user may have to choose
 * the project that pays for a passenger's trip. Empty for private trips.
 */
export type PassengerPolicy = Partial<
  Pick<
    PolicyImplementMixed,
    | 'canBookingForOthers'
    | 'projectEnabled'
    | 'projectRequired'
    | 'approvalEnabled'
    | 'approvalRequired'
    | 'inputApprovalNoEnabled'
  >
>;

/** The rules by which a passenger is checked when they are added to a booking. */
export interface PassengerRules {
  readonly policy: PassengerPolicy;
  /** "YYYY-MM-DD". The passenger's age on this day decides whether they count as an adult. */
  readonly departureDate: string;
  /** Document types that the railways accept. */
  readonly validDocs: readonly string[];
}

export const passengerTypeOf = (
  birthday: string | undefined,
  departureDate: string,
): TrainPassenger['passengerType'] =>
  birthday ? FlightFeeDetailUtils.getPassengerType(birthday, departureDate) : undefined;

/**
 * Only adults can be booked. `passengerType` is the passenger's age group, calculated from the birthday. It
 * is empty if the birthday is missing; the form then asks for the birthday.
 */
export const isTooYoung = ({ passengerType }: Pick<TrainPassenger, 'passengerType'>): boolean =>
  !!passengerType && passengerType !== PassengerAgeType.adult;

export const TrainPassengerValidation = {
  /** Returns the names of the missing fields, for the message on the passenger card. */
  getPassengerValidationResult(
    passenger: TrainPassenger,
    projectRequired = false,
    approvalRequired = false,
    departureDate = '',
  ): string[] {
    const { docType, docNo, country, expiredDate } = passenger;
    const isPassportIncomplete = docType === DocType.passport && !(country && expiredDate);
    const fault = docFaultOf({ docType, expiredDate }, passenger, { day: departureDate, kinds: [] });
    // `inApprovalWhiteList` may be undefined. Only if it is false does the passenger need a travel approval.
    const needsApproval = approvalRequired && passenger.inApprovalWhiteList === false;
    const items: [isMissing: boolean, text: string][] = [
      [!passenger.passengerName, '乘机人姓名'],
      [!docNo || isWrongIdNumber(passenger) || isPassportIncomplete || fault === 'expired', '证件信息'],
      [projectRequired && !passenger.projectId, '所属项目'],
      [needsApproval && !passenger.approvalNo, '审批单'],
      [!passenger.gender, '性别'],
      [!passenger.mobile, '手机号'],
      [!passenger.birthday, '出生日期'],
    ];
    return items.filter(([isMissing]) => isMissing).map(([, text]) => text);
  },

  /** Returns a message that lists the missing fields; empty if nothing is missing. */
  getPassengerErrorMessage(
    passenger: TrainPassenger,
    { projectRequired, approvalRequired }: PassengerPolicy,
    departureDate = '',
  ): string {
    const missing = this.getPassengerValidationResult(
      passenger,
      projectRequired,
      approvalRequired,
      departureDate,
    );
    const { passengerName } = passenger;
    return missing.length ? `${passengerName ? `${passengerName}:` : ''} ${missing.join(',')}` : '';
  },
};

/** Returns the passenger with their age group on the departure day and the message about missing fields. */
export function checkedPassenger(
  passenger: TrainPassenger,
  { policy, departureDate }: Pick<PassengerRules, 'policy' | 'departureDate'>,
): TrainPassenger {
  return {
    ...passenger,
    passengerType: passengerTypeOf(passenger.birthday, departureDate),
    // Only employees can need a project or a travel approval.
    errorMsg: TrainPassengerValidation.getPassengerErrorMessage(
      passenger,
      passenger.wasEmployee ? policy : {},
      departureDate,
    ),
  };
}

/** Passenger fields that are filled in from a document. An ID card's number contains birthday and gender. */
const factsOf = (doc: TravellerDoc | undefined) =>
  doc && {
    docType: doc.docType,
    docNo: doc.docNo,
    expiredDate: DateUtils.getYearMmDd(doc.expiredDate),
    ...(doc.docType === DocType.idCard && readIdentityCard(doc.docNo)),
  };

const defaultDocOf = (
  holder: DocHolder,
  docs: readonly TravellerDoc[],
  { validDocs, departureDate }: PassengerRules,
) =>
  DocValidationUtils.getDefaultDoc(
    docs,
    // If true, the booking starts with the ID card or a permit, not with the passport. People with a Chinese
    // name usually have an ID card. Passports of Hong Kong, Macao and Taiwan aren't accepted by the railways.
    !!holder.surnameCn || isFromAcrossBorder(holder.nationality),
    validDocs,
    departureDate,
    holder,
  );

/**
 * Returns the name that the ticket shows if the passenger travels with this document. If the record of a
 * Chinese passenger lacks this name, `passengerName` is empty and `inValidDocMsg` contains a message.
 */
const namesOf = (
  person: PersonName & { nationality?: string },
  doc: TravellerDoc | undefined,
  policy: PassengerPolicy,
) =>
  doc
    ? DocValidationUtils.getPassengerNameByDocType(
        doc.docType,
        person,
        !!policy.canBookingForOthers,
        false,
        doc.issueCountry || person.nationality,
      )
    : { passengerName: nameOf(person, true) || nameOf(person, false) };

export function passengerOfEmployee(employee: TravelEmployee, rules: PassengerRules): TrainPassenger {
  const employeeDocs = railDocs(employee.employeeDocs);
  const doc = defaultDocOf(employee, employeeDocs, rules);
  return checkedPassenger(
    {
      ...employee,
      passengerType: undefined,
      employeeId: employee.id,
      wasEmployee: true,
      employeeDocs,
      belongedDeptId: employee.departmentId,
      belongedDeptName: employee.departmentName,
      ...namesOf(employee, doc, rules.policy),
      ...factsOf(doc),
      ...(doc && { country: doc.issueCountry || employee.nationality }),
    },
    rules,
  );
}

export function passengerOfTraveller(
  { docs, ...traveller }: FrequentTraveller,
  rules: PassengerRules,
): TrainPassenger {
  const employeeDocs = railDocs(docs);
  const doc = defaultDocOf(traveller, employeeDocs, rules);
  const id = traveller.id ?? '';
  return checkedPassenger(
    {
      ...traveller,
      id,
      employeeId: id,
      employeeDocs,
      wasEmployee: false,
      ...factsOf(doc),
      // A ticket that is booked with a passport shows the Latin name.
      passengerName:
        doc?.docType === DocType.passport
          ? nameOf(traveller, false)
          : namesOf(traveller, doc, {}).passengerName,
    },
    rules,
  );
}

/** Fields that only the app uses. The order request leaves them out. */
const unsentFields: ReadonlySet<string> = new Set([
  'departmentId',
  'departmentName',
  'employeeDocs',
  'inValidDocMsg',
  'nationality',
  'typedFields',
  'errorMsg',
]);

export function bookingPassengerOf(
  passenger: TrainPassenger,
  passengerInsurances: TrainPassengerInsurance[],
): TrainBookingPassenger {
  const kept = Object.entries(passenger).filter(([field]) => !unsentFields.has(field));
  return {
    ...(Object.fromEntries(kept) as Omit<TrainPassenger, 'employeeDocs'>),
    passengerInsurances,
    referenceId: passenger.employeeId,
  };
}
