/*
 * Translates passengers and guests of flight, train and hotel orders into labelled facts, arranged
 * in groups. Small builders each return the facts for one topic, and the three exported functions
 * combine them according to what each product shows. Conditions are written inline as falsy
 * values: given removes the facts that don't apply, and groups then removes the groups that have
 * become empty.
 */
import type { FlightOrderPassenger, FlightOrderTicket } from '@app/flight/shared/order-records';
import type { HotelOrderGuest } from '@app/hotel/order-records';
import { kindOfRailDoc } from '@app/shared/format/documents/rail-documents';
import type { TrainOrderPassenger } from '@app/train/order-records';

export interface Fact {
  label: string;
  value?: string;
  /** The dictionary that translates `value`, if that is a code. */
  dictionary?: string;
  /** The encrypted full value. Present if `value` is masked, and needed to show the full one. */
  ciphertext?: string;
  /** Several lines of text, shown instead of `value`. */
  lines?: string[];
  /**
   * Set only when there is a boarding pass to open. The component then adds a button beside the
   * value.
   */
  boardingCardFilePath?: string;
}
export interface FactGroup {
  title?: string;
  facts: Fact[];
}

/**
 * The common part of the passenger and guest records. Everything is optional, so a caller can also
 * pass a small object with just the fields that may be shown.
 */
interface Person {
  docType?: string;
  docNo?: string;
  docNoCiphertext?: string;
  birthday?: string;
  gender?: string;
  mobile?: string;
  mobileCiphertext?: string;
  belongedDeptName?: string;
  projectName?: string;
}

/**
 * The falsy members are the results of expressions such as "projectName && fact", where an empty
 * or missing text leaves no fact.
 */
type Maybe = Fact | false | '' | undefined;
const given = (...facts: Maybe[]): Fact[] => facts.filter((fact): fact is Fact => !!fact);
/**
 * A length of 0 counts as false, so a group without facts vanishes together with its title.
 */
const groups = (...all: FactGroup[]): FactGroup[] => all.filter(({ facts }) => facts.length);

const docFacts = ({ docType, docNo, docNoCiphertext }: Person): Fact[] => [
  { label: '证件类型', value: docType, dictionary: 'DocType' },
  { label: '证件号码', value: docNo, ciphertext: docNoCiphertext },
];
const birthFacts = ({ birthday, gender }: Person): Fact[] => [
  { label: '出生日期', value: birthday },
  { label: '性别', value: gender, dictionary: 'Gender' },
];
/** The birthday and gender. Left out beside an identity card, whose number already contains both. */
const birthFactsBesideDoc = (person: Person): Fact[] =>
  person.docType === 'IdCard' ? [] : birthFacts(person);
const mobileFact = (label: string, { mobile, mobileCiphertext }: Person): Maybe =>
  mobile && { label, value: mobile, ciphertext: mobileCiphertext };
/**
 * The department row is there even without a value, and the page then shows 未填写. The project row
 * appears only with a value. A caller that wants no empty department row must decide that itself.
 */
const costFacts = ({ belongedDeptName, projectName }: Person): Fact[] =>
  given(
    { label: '费用部门', value: belongedDeptName },
    projectName && { label: '所属项目', value: projectName },
  );
/**
 * The number decides: without it the status is dropped too.
 */
const approvalFacts = (status?: string, approvalNo?: string): Fact[] =>
  approvalNo
    ? given(status && { label: '审批状态', value: status, dictionary: 'ApprovalStatus' }, {
        label: '审批单号',
        value: approvalNo,
      })
    : [];

function ticketFacts({ status, netCheckInStatus, boardingCardFilePath }: FlightOrderTicket): Fact[] {
  // A missing check-in status counts as "NotApply", and in that state the boarding pass is
  // withheld even if the ticket has a path.
  const checkIn = netCheckInStatus || 'NotApply';
  return [
    { label: '机票状态', value: status, dictionary: 'FlightOrderStatus' },
    {
      label: '值机信息',
      value: checkIn,
      dictionary: 'FlightNetCheckInStatus',
      boardingCardFilePath: checkIn === 'NotApply' ? undefined : boardingCardFilePath,
    },
  ];
}

function overrunFacts({ overrunInfo: info }: FlightOrderTicket): Fact[] {
  if (!info) return [];
  // Keeps each warning beside its reason, so that both lists below have the same length and order.
  // If the price and the departure time are violated but only the latter has a reason, the reasons
  // are an empty line and then that reason.
  const broken = [
    { warning: info.lowPriceWarningMsg, reason: info.lowPriceReasonText },
    { warning: info.preDaysWarningMsg, reason: info.preDaysReasonMsg },
    { warning: info.departureTimeLimitWarningMsg, reason: info.departureTimeLimitReasonMsg },
    { warning: info.discountOverrunWarningMsg, reason: info.discountOverrunReasonText },
  ].filter(({ warning }) => warning);
  // The flags decide whether the violations are shown, while the warning texts decide which lines
  // they contain.
  const isOverrun =
    info.lowPriceOverrun || info.preDaysOverrun || info.departureTimeLimitOverrun || info.discountOverrun;
  return given(
    info.authorizeStatus && {
      label: '授权状态',
      value: info.authorizeStatus,
      dictionary: 'OrderAuthorizeStatus',
    },
    isOverrun && { label: '违背标准', lines: broken.map(({ warning }) => warning ?? '') },
    isOverrun && { label: '违背原因', lines: broken.map(({ reason }) => reason ?? '') },
  );
}

/**
 * Keeps the birthday and gender even beside an identity card, unlike the train and hotel versions.
 * The cost group needs its own check, because costFacts returns a department row in any case.
 * Ticket facts come from all tickets, but the policy violations only from the first one.
 */
export function flightPassengerFacts(passenger: FlightOrderPassenger): FactGroup[] {
  const { passengerName, passengerType, belongedDeptName, projectName, approvalStatus, approvalNo } =
    passenger;
  const tickets = passenger.flightOrderTicketBos ?? [];
  return groups(
    {
      facts: given(
        { label: '乘机人', value: passengerName },
        { label: '乘客类型', value: passengerType, dictionary: 'FlightPassengerType' },
        ...docFacts(passenger),
        ...birthFacts(passenger),
        mobileFact('乘机人手机', passenger),
      ),
    },
    { title: '费用归属', facts: belongedDeptName || projectName ? costFacts(passenger) : [] },
    { title: '机票信息', facts: tickets.flatMap(ticketFacts) },
    {
      title: approvalNo && '差旅政策',
      facts: [...approvalFacts(approvalStatus, approvalNo), ...(tickets[0] ? overrunFacts(tickets[0]) : [])],
    },
  );
}

export function trainPassengerFacts(passenger: TrainOrderPassenger): FactGroup[] {
  // Leaves out the ciphertexts, with which the page could reveal the full document and phone numbers. The
  // masked numbers are enough for the approver.
  const { docNo, mobile, approvalInfo } = passenger;
  // Takes the status and the number from the same source. The approvalInfo wins if it has a
  // number, otherwise both come from the passenger, so a status is never paired with the number of
  // another approval.
  const approval = approvalInfo?.approvalNo ? approvalInfo : passenger;
  return groups(
    {
      facts: given(
        { label: '姓名', value: passenger.passengerName },
        ...docFacts({ docType: kindOfRailDoc(passenger.docType), docNo }),
        ...birthFactsBesideDoc(passenger),
        mobileFact('联系方式', { mobile }),
      ),
    },
    { facts: costFacts(passenger) },
    { facts: approvalFacts(approval.approvalStatus, approval.approvalNo) },
  );
}

/**
 * A guest who pays personally has no cost facts, so that group disappears. The guest's ciphertexts
 * are passed on, which lets the page reveal the full numbers.
 */
export function hotelGuestFacts(guest: HotelOrderGuest): FactGroup[] {
  return groups(
    {
      facts: given(
        { label: '姓名', value: guest.guestName },
        ...docFacts(guest),
        ...birthFactsBesideDoc(guest),
        mobileFact('联系方式', guest),
      ),
    },
    { facts: guest.payMode === 'Personally' ? [] : costFacts(guest) },
    { facts: approvalFacts(guest.approvalInfo?.approvalStatus, guest.approvalInfo?.approvalNo) },
  );
}
