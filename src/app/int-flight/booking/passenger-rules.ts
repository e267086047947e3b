import { PassengerType } from '@app/core/constants/api-enums';
import type { EmployeeSimpleInfo, FrequentTraveller, TravelEmployee } from '@app/people/records';
import { AppRegex } from '@app/core/constants/patterns';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { travelDocument } from '@app/shared/format/documents/travel-document';
import { factsOfDocs } from '@app/shared/format/documents/traveller-documents';
import type {
  CommonFlightPassenger,
  CommonFlightPassengerConfig,
  PassengerCheckResult,
  PassengerListItem,
} from '../booking-records';
import { isDocValidAbroad, docRequirementsAbroad } from './doc-requirements';

type Person = EmployeeSimpleInfo | FrequentTraveller;

export const buildPassengerListItems = (people: readonly Person[]): PassengerListItem[] =>
  people.map(person => {
    const { surnameCn, givenNameCn, surnameEn, givenNameEn } = person;
    // Frequent travellers have no `employeeId`, or an empty one.
    const employeeId = 'employeeId' in person && person.employeeId;
    return {
      passengerId: employeeId || ('id' in person && person.id) || '',
      nameCn: surnameCn && givenNameCn ? surnameCn + givenNameCn : null,
      nameEn: surnameEn && givenNameEn ? `${surnameEn}/${givenNameEn}` : null,
      selected: false,
      origin: employeeId ? 'employee' : 'frequent',
    };
  });

/** Returns the age group of a passenger, by their age in full years on the first departure day. */
export function getPassengerTypeByAge(birthday: string, departureDate: string | undefined): PassengerType {
  const age = dayjs(departureDate).diff(dayjs(birthday), 'year');
  if (age <= 2) return 'Infant';
  return age <= 12 ? 'Child' : 'Adult';
}

/** Creates a passenger from the record of an employee or a frequent traveller. */
export function buildFlightPassenger(
  isEmployee: boolean,
  person: TravelEmployee | FrequentTraveller,
  departureDate: string | undefined,
  docRequirements = docRequirementsAbroad({ departureDate }),
): CommonFlightPassenger {
  const employee = person as TravelEmployee;
  const docs = (isEmployee ? employee.employeeDocs : (person as FrequentTraveller).docs) ?? [];
  const { surnameEn, givenNameEn, mobile, email, nationality } = person;
  const { birthday, gender } = { ...person, ...factsOfDocs(docs) };
  const doc = travelDocument(docs, person, docRequirements);
  return {
    surnameEn,
    givenNameEn,
    mobile,
    email,
    aeroplanCards: employee.aeroplanCards ?? [],
    ...(birthday && { passengerType: getPassengerTypeByAge(birthday, departureDate) }),
    doc: {
      ...(doc && { docType: doc.docType, docNo: doc.docNo, docExpiredDate: doc.expiredDate }),
      birthday,
      gender,
      countryCode: nationality,
    },
    ...(isEmployee
      ? {
          orginDoc: docs.map(({ docNo, docType, expiredDate }) => ({ docNo, docType, expiredDate })),
          employeeId: person.id,
          belongedDeptId: employee.departmentId,
          belongedDeptName: employee.departmentName,
          inApprovalWhiteList: employee.inApprovalWhiteList,
        }
      : { orginDoc: docs, travellerId: person.id }),
  };
}

export const longNameText =
  '姓与名总长度（含空格）：成人<=24个字符，儿童<=23个字符，若姓名过长，建议您咨询澄岚商旅客服。';

/**
 * Returns an error message if the passenger's whole name is too long for a ticket, or if `half` (the surname
 * or the first name) is missing or has wrong letters. Returns an empty text if all is well.
 */
export function nameProblemOf(
  half: string,
  { surnameEn, givenNameEn, birthday }: Record<'surnameEn' | 'givenNameEn' | 'birthday', string>,
  departureDate: string | undefined,
): string {
  const isAdult = !!birthday && getPassengerTypeByAge(birthday, departureDate) === 'Adult';
  if (surnameEn.length + givenNameEn.length > (isAdult ? 24 : 23)) return longNameText;
  if (!half) return '必填项';
  return AppRegex.pureEN.test(half) ? '' : '请根据姓名填写说明填写';
}

/**
 * Checks whether a passenger is complete. The result names what is missing. Names and mobile numbers only have to be
 * there: their form is checked when the user types them in the passenger editor.
 */
export function checkFlightPassenger(
  passenger: CommonFlightPassenger,
  departureDate: string | undefined,
  config: CommonFlightPassengerConfig,
  lastDay = departureDate,
): PassengerCheckResult {
  const { doc } = passenger;
  const requirements: readonly [name: string, isMissing: boolean | undefined][] = [
    ['英文姓名', !passenger.surnameEn || !passenger.givenNameEn],
    ['手机号', !passenger.mobile],
    ['性别', doc && !doc.gender],
    ['生日', doc && !doc.birthday],
    ['证件号', doc && !doc.docNo],
    ['证件类型', doc && !doc.docType],
    ['证件有效期', doc && !isDocValidAbroad(doc, { departureDate, lastDay })],
    ['国籍', doc && !doc.countryCode],
    ['证件', !doc],
    ['关联项目', config.projectRequired && !passenger.projectId],
    ['审批单号', config.approvalRequired && !passenger.approvalNo && passenger.inApprovalWhiteList === false],
  ];
  const missing = requirements.filter(([, isMissing]) => isMissing).map(([name]) => name);
  return { valid: !missing.length, error: missing.length ? `请补充${missing.join('、')}` : '' };
}
