import { chineseNameOf } from '../documents.ts';
import { cipher, maskDocNo, maskMobile } from '../masks.ts';
import type { Order } from './orders.ts';
import { employees } from '../session.ts';
import { staffOf } from '../staff.ts';
import type { World } from '../world.ts';

/** What an order tells of its travellers, by the names that it keeps. */
export function travellersOf(world: World, order: Order) {
  const { hotel, train, commonOrder } = order.summary;
  const corpId = employees(world).get(order.employeeId)?.corpId ?? '';
  const staff = staffOf(world, corpId);
  return ((hotel ?? train ?? commonOrder)?.travellers ?? []).map(({ travellerName }) => {
    const person = staff.find(one => chineseNameOf(one) === travellerName);
    const { docType = 'IdCard', docNo = '' } = person?.employeeDocs?.[0] ?? {};
    const { birthday, gender, mobile = '', email, departmentName } = person ?? {};
    return {
      name: travellerName,
      docType,
      docNo: maskDocNo(docNo),
      docNoCiphertext: cipher(docNo),
      birthday,
      gender,
      mobile: maskMobile(mobile),
      mobileCiphertext: cipher(mobile),
      email,
      belongedDeptName: departmentName,
    };
  });
}

/** The first traveller is the one to ask. */
export const contactOf = ([first]: ReturnType<typeof travellersOf>) =>
  first && { name: first.name, mobile: first.mobile, mobileCiphertext: first.mobileCiphertext };
