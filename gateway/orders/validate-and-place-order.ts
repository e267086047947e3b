import type { LoginUser } from '../../src/app/core/session/records.ts';
import { fileAuthorization, isMatchingApproval } from '../approvals.ts';
import { Refusal } from '../area.ts';
import type { Call } from '../area.ts';
import { bookingSettingOf, policyOf } from '../policy.ts';
import { employeeOf } from '../session.ts';
import { staffOf } from '../staff.ts';
import { sheetContentOf } from './sheets.ts';
import { pay, place } from './orders.ts';
import type { NewOrder, Order } from './orders.ts';

/** Whether the organisation pays for this product when the employee books it. */
export const isCreditOpen = (
  { corpConfig, employeeBookingConfig }: LoginUser,
  bizType: Order['bizType'],
): boolean =>
  corpConfig.corpPayMode === 'CorpCredit' &&
  !!corpConfig.creditBizTypes?.includes(bizType) &&
  employeeBookingConfig?.creditEnabled !== false;

/** The order data that a product provides. `validateAndPlaceOrder` adds owner, payer and authorisations. */
type BookedOrder<Product> = Omit<NewOrder<Product>, 'employeeId' | 'flag' | 'payMode' | 'sheets'>;

/** The fields of a booking that the organisation may require for business trips. */
interface Costs {
  travellers: readonly {
    employeeId?: string;
    projectId?: string;
    approvalNo?: string;
    approvalId?: string;
  }[];
  customizeData?: string;
}

/** Refuses a booking that lacks a field required by the organisation. */
function checkCosts(call: Call<object>, bizType: string, { travellers, customizeData }: Costs): void {
  const { projectRequired, approvalRequired, customizeFieldConfig } = bookingSettingOf(call, bizType);
  const { corpId, employeeBookingConfig } = employeeOf(call);
  const exempt = staffOf(call.serverState, corpId).filter(
    one => one.inApprovalWhiteList || one.wasGreenChannel,
  );
  const needsApproval = (id?: string) =>
    !employeeBookingConfig?.wasGreenChannel && !exempt.some(one => one.id === id);
  if (projectRequired && travellers.some(one => !one.projectId)) throw new Refusal(98, '请选择所属项目');
  if (approvalRequired && travellers.some(one => !one.approvalNo && needsApproval(one.employeeId))) {
    throw new Refusal(98, '请填写审批单');
  }
  // Bookings of trains and flights abroad have only the number of the travel approval.
  const hasId = bizType !== 'Train' && bizType !== 'IntFlight';
  if (
    hasId &&
    travellers.some(one => !isMatchingApproval(call.serverState, one.approvalId, one.approvalNo))
  ) {
    throw new Refusal(98, '审批单信息有误，请重新选择');
  }
  if (customizeFieldConfig?.customizeFieldRequired && !customizeData) {
    throw new Refusal(98, `请填写${customizeFieldConfig.customizeFieldName}`);
  }
}

/**
 * Validates and stores an order of any product. Must be called before seats or rooms are reserved, so that a
 * refused order blocks none. `isOver`: the order breaks the travel policy. `lacksReason`: the user has given
 * no reason for that.
 */
export function validateAndPlaceOrder<Product>(
  call: Call<object>,
  booked: BookedOrder<Product>,
  { isOver, lacksReason, ...costs }: { isOver: boolean; lacksReason: boolean } & Costs,
): Order<Product> {
  const isOnBusiness = booked.travelType === 'OnBusiness';
  if (isOnBusiness) checkCosts(call, booked.bizType, costs);
  const authorize = policyOf(call).authorizePolicy;
  if (isOver && authorize?.overrunPolicyOption === 'Forbidden') {
    throw new Refusal(98, '超出差旅标准，禁止预订');
  }
  if (isOver && lacksReason) throw new Refusal(98, '请选择超标原因');
  const user = employeeOf(call);
  const isOnCredit = isOnBusiness && isCreditOpen(user, booked.bizType);
  const order = place<Product>(call, {
    ...booked,
    employeeId: user.id,
    flag: 'Normal',
    payMode: isOnCredit ? 'CorpCredit' : 'Personally',
    sheets: [],
  } as NewOrder<Product>);
  if (isOver && authorize?.authorizeEnabled) {
    order.sheets.push(fileAuthorization(call.serverState, user, sheetContentOf(order)));
  }
  return order;
}

/** Pays an order on the organisation's account. `name` is the product's name for the error message. */
export function preBill(call: Call<object>, order: Order, name: string, amount = order.amount): void {
  const { id, bizType, payMode, travelType } = order;
  // An order that was placed at the organisation's expense is paid by the organisation, even if it has
  // stopped paying for new orders since.
  const mayBill =
    payMode === 'CorpCredit' || (travelType === 'OnBusiness' && isCreditOpen(employeeOf(call), bizType));
  if (!mayBill) throw new Refusal(1, `贵单位未开通${name}公司月结`);
  pay(call, id, amount, 'CorpCredit');
}
