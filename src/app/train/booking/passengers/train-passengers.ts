import { DocType, PassengerAgeType } from '@app/core/constants';
import type { FrequentTraveller, PersonName, TravelEmployee, TravellerDoc } from '@app/people/records';
import type { PolicyImplementMixed } from '@app/policy/policy-implement';
import { DateUtils } from '@app/shared/format/dates/date-utils';
import { DocValidationUtils } from '@app/shared/format/documents/doc-validation-utils';
import { readIdentityCard } from '@app/shared/format/documents/document-numbers';
import { railDocs } from '@app/shared/format/documents/rail-documents';
import { type DocHolder, docFaultOf } from '@app/shared/format/documents/travel-document';
import { isFromAcrossBorder } from '@app/shared/format/documents/traveller-documents';
import { FlightFeeDetailUtils } from '@app/shared/format/flight/flight-fee-detail-utils';
import { nameOf } from '@app/shared/format/names/passenger-names';
import type { TrainBookingPassenger, TrainPassenger, TrainPassengerInsurance } from '../../booking-records';

/** What an organisation asks of those who travel for it; private trips have an empty one. */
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

/** What is known when somebody joins a booking. */
export interface PassengerTerms {
  readonly policy: PassengerPolicy;
  /** "YYYY-MM-DD": ages count on this day. */
  readonly departureDate: string;
  /** Kinds of documents that the railways take. */
  readonly validDocs: readonly string[];
}

const isIdCard = (docType: string | undefined) => docType === DocType.idCard;

export const passengerTypeOf = (
  birthday: string | undefined,
  departureDate: string,
): TrainPassenger['passengerType'] =>
  birthday ? FlightFeeDetailUtils.getPassengerType(birthday, departureDate) : undefined;

/** Only adults can be booked; whose age is unknown has to tell it first. */
export const isTooYoung = ({ passengerType }: Pick<TrainPassenger, 'passengerType'>): boolean =>
  !!passengerType && passengerType !== PassengerAgeType.adult;

export const TrainPassengerValidation = {
  /** What is missing, in the words of the card. */
  getPassengerValidationResult(
    passenger: TrainPassenger,
    projectRequired = false,
    approvalRequired = false,
    departureDate = '',
  ): string[] {
    const { docType, docNo, country, expiredDate } = passenger;
    const isPassportIncomplete = docType === DocType.passport && !(country && expiredDate);
    const fault = docFaultOf({ docType, expiredDate }, passenger, { day: departureDate, kinds: [] });
    // Only whoever is known not to be exempt needs an application.
    const needsApproval = approvalRequired && passenger.inApprovalWhiteList === false;
    const items: [isMissing: boolean, text: string][] = [
      [!passenger.passengerName, '乘机人姓名'],
      [!docNo || isPassportIncomplete || fault === 'over', '证件信息'],
      [projectRequired && !passenger.projectId, '所属项目'],
      [needsApproval && !passenger.approvalNo, '审批单'],
      [!passenger.gender, '性别'],
      [!passenger.mobile, '手机号'],
      [!passenger.birthday, '出生日期'],
    ];
    return items.filter(([isMissing]) => isMissing).map(([, text]) => text);
  },

  /** The same in one line; empty when nothing is missing. */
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

/** The passenger as the list holds it: with the age of that day, and what is still missing. */
export function checkedPassenger(
  passenger: TrainPassenger,
  { policy, departureDate }: Pick<PassengerTerms, 'policy' | 'departureDate'>,
): TrainPassenger {
  return {
    ...passenger,
    passengerType: passengerTypeOf(passenger.birthday, departureDate),
    // Travellers of one's own belong to no organisation.
    errorMsg: TrainPassengerValidation.getPassengerErrorMessage(
      passenger,
      passenger.wasEmployee ? policy : {},
      departureDate,
    ),
  };
}

/** An ID card tells birthday and gender, whatever else is on file. */
const factsOf = (doc: TravellerDoc | undefined) =>
  doc && {
    docType: doc.docType,
    docNo: doc.docNo,
    expiredDate: isIdCard(doc.docType) ? '' : DateUtils.getYearMmDd(doc.expiredDate),
    ...(isIdCard(doc.docType) ? readIdentityCard(doc.docNo) : undefined),
  };

const defaultDocOf = (
  holder: DocHolder,
  docs: readonly TravellerDoc[],
  { validDocs, departureDate }: PassengerTerms,
) =>
  DocValidationUtils.getDefaultDoc(
    docs,
    // The railways take no passports of Hong Kong, Macao and Taiwan.
    !!holder.surnameCn || isFromAcrossBorder(holder.nationality),
    validDocs,
    departureDate,
    holder,
  );

/** The name on the ticket, and why there is none. */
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

export function passengerOfEmployee(employee: TravelEmployee, terms: PassengerTerms): TrainPassenger {
  const employeeDocs = railDocs(employee.employeeDocs);
  const doc = defaultDocOf(employee, employeeDocs, terms);
  return checkedPassenger(
    {
      ...employee,
      passengerType: undefined,
      employeeId: employee.id,
      wasEmployee: true,
      employeeDocs,
      belongedDeptId: employee.departmentId,
      belongedDeptName: employee.departmentName,
      ...namesOf(employee, doc, terms.policy),
      ...factsOf(doc),
      ...(doc && { country: doc.issueCountry || employee.nationality }),
    },
    terms,
  );
}

export function passengerOfTraveller(
  { docs, ...traveller }: FrequentTraveller,
  terms: PassengerTerms,
): TrainPassenger {
  const employeeDocs = railDocs(docs);
  const doc = defaultDocOf(traveller, employeeDocs, terms);
  const id = traveller.id ?? '';
  return checkedPassenger(
    {
      ...traveller,
      id,
      employeeId: id,
      employeeDocs,
      wasEmployee: false,
      ...factsOf(doc),
      // Nobody but the user can add to these names, so there is no more to say. A passport is taken by those alone who
      // have no Chinese name, from wherever they are.
      passengerName:
        doc?.docType === DocType.passport
          ? nameOf(traveller, false)
          : namesOf(traveller, doc, {}).passengerName,
    },
    terms,
  );
}

/** What serves the screens alone. */
const workingFields: ReadonlySet<string> = new Set([
  'departmentId',
  'departmentName',
  'employeeDocs',
  'inValidDocMsg',
  'nationality',
  'typedFields',
  'errorMsg',
]);

/** The passenger as the gateway wants it. */
export function bookingPassengerOf(
  passenger: TrainPassenger,
  passengerInsurances: TrainPassengerInsurance[],
): TrainBookingPassenger {
  const kept = Object.entries(passenger).filter(([field]) => !workingFields.has(field));
  return {
    ...(Object.fromEntries(kept) as Omit<TrainPassenger, 'employeeDocs'>),
    passengerInsurances,
    referenceId: passenger.employeeId,
  };
}
