import { chineseNameOf } from '../documents.ts';
import { cipher, maskDocNo, maskMobile } from '../masks.ts';
import type { Order } from './orders.ts';
import { employees } from '../session.ts';
import { staffOf } from '../staff.ts';
import type { ServerState } from '../server-state.ts';

/** Finds a colleague of the user who placed the order, by name. Document and phone numbers are unmasked. */
export function personNamed(serverState: ServerState, order: Pick<Order, 'employeeId'>, name: string) {
  const corpId = employees(serverState).get(order.employeeId)?.corpId ?? '';
  const person = staffOf(serverState, corpId).find(one => chineseNameOf(one) === name);
  const { docType = 'IdCard', docNo = '' } = person?.employeeDocs?.[0] ?? {};
  const { birthday, gender, mobile = '', email, departmentName } = person ?? {};
  return { name, docType, docNo, birthday, gender, mobile, email, belongedDeptName: departmentName };
}

/** Masks the document and phone number of a person, and adds their ciphertexts. */
export const masked = <Person extends { docNo?: string; mobile?: string }>(person: Person) => ({
  ...person,
  docNo: maskDocNo(person.docNo ?? ''),
  docNoCiphertext: cipher(person.docNo ?? ''),
  mobile: maskMobile(person.mobile ?? ''),
  mobileCiphertext: cipher(person.mobile ?? ''),
});

/** The travellers of an order. The order stores only their names. */
export function travellersOf(serverState: ServerState, order: Order) {
  const { hotel, train, commonOrder } = order.summary;
  return ((hotel ?? train ?? commonOrder)?.travellers ?? []).map(({ travellerName }) =>
    masked(personNamed(serverState, order, travellerName)),
  );
}

/** The contact of a demo order, which is its first traveller. */
export const contactOf = ([first]: ReturnType<typeof travellersOf>) =>
  first && { name: first.name, mobile: first.mobile, mobileCiphertext: first.mobileCiphertext };
