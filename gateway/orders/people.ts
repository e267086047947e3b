import { chineseNameOf } from '../documents.ts';
import { cipher, maskDocNo, maskMobile } from '../masks.ts';
import type { Order } from './orders.ts';
import { employees } from '../session.ts';
import { staffOf } from '../staff.ts';
import type { ServerState } from '../server-state.ts';

/** A colleague of whoever has placed the order, in the clear. */
export function personNamed(serverState: ServerState, order: Pick<Order, 'employeeId'>, name: string) {
  const corpId = employees(serverState).get(order.employeeId)?.corpId ?? '';
  const person = staffOf(serverState, corpId).find(one => chineseNameOf(one) === name);
  const { docType = 'IdCard', docNo = '' } = person?.employeeDocs?.[0] ?? {};
  const { birthday, gender, mobile = '', email, departmentName } = person ?? {};
  return { name, docType, docNo, birthday, gender, mobile, email, belongedDeptName: departmentName };
}

/** Puts masks over the numbers of a person, beside what takes them off. */
export const masked = <Person extends { docNo?: string; mobile?: string }>(person: Person) => ({
  ...person,
  docNo: maskDocNo(person.docNo ?? ''),
  docNoCiphertext: cipher(person.docNo ?? ''),
  mobile: maskMobile(person.mobile ?? ''),
  mobileCiphertext: cipher(person.mobile ?? ''),
});

/** What an order tells of its travellers, by the names that it keeps. */
export function travellersOf(serverState: ServerState, order: Order) {
  const { hotel, train, commonOrder } = order.summary;
  return ((hotel ?? train ?? commonOrder)?.travellers ?? []).map(({ travellerName }) =>
    masked(personNamed(serverState, order, travellerName)),
  );
}

/** The first traveller is the one to ask. */
export const contactOf = ([first]: ReturnType<typeof travellersOf>) =>
  first && { name: first.name, mobile: first.mobile, mobileCiphertext: first.mobileCiphertext };
