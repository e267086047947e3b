/*
 * Provides the name and the document for a flight booking. getPassengerNameByDocType takes the
 * name from nameOf and, if it is empty, a message that depends on the user's rights. getDefaultDoc
 * leaves the choice to travelDocument, with the requirements for the given day.
 */
import type { PersonName, TravellerDoc } from '@app/people/records';
import { chineseToday } from '../dates/timestamp-of';
import { domesticFlightDocRequirements } from '../documents/domestic-flight-doc-requirements';
import { type DocHolder, travelDocument } from '../documents/travel-document';
import { nameOf, PassengerNameResult } from './passenger-names';

/**
 * With `canAddEmployee` alone, the text is empty although the name is missing, so an empty message
 * doesn't prove that there is a name.
 */
function chineseNameMissing(canBookingForOthers: boolean, canAddEmployee: boolean): string {
  if (canBookingForOthers) return '请到员工信息里加上中文名才可以用身份证预订';
  return canAddEmployee ? '' : '您还没有中文名，请联系管理员在员工信息里添加中文名才可以用身份证预订';
}

/**
 * Here either right is enough for the hint to add the name. Users with neither are sent to the
 * administrator.
 */
function englishNameMissing(canBookingForOthers: boolean, canAddEmployee: boolean): string {
  return canBookingForOthers || canAddEmployee
    ? '请到员工信息里加上英文名才可以用该证件类型'
    : '您还没有英文名，请联系管理员在员工信息里添加英文名才可以用该证件类型';
}

/** Rules for names and documents in flight bookings. Train bookings use `DocValidationUtils`. */
export const PassengerNameUtils = {
  formatPassengerName: nameOf,

  getPassengerNameByDocType(
    chinese: boolean,
    person: PersonName | null | undefined,
    canBookingForOthers: boolean,
    canAddEmployee: boolean,
  ): PassengerNameResult {
    const passengerName = nameOf(person, chinese);
    const missing = chinese ? chineseNameMissing : englishNameMissing;
    return {
      passengerName,
      inValidDocMsg: passengerName ? '' : missing(canBookingForOthers, canAddEmployee),
    };
  },

  /**
   * Returns the document that a new domestic flight booking preselects. `day` is the day of the booking's
   * last flight.
   */
  getDefaultDoc<Doc extends Pick<TravellerDoc, 'docType' | 'expiredDate'>>(
    employee: (DocHolder & { readonly employeeDocs?: readonly Doc[] | null }) | null | undefined,
    day = chineseToday(),
  ): Doc | undefined {
    // Without an employee, the list is undefined and the holder an empty object.
    return travelDocument(employee?.employeeDocs, employee ?? {}, domesticFlightDocRequirements(day));
  },
};
