/*
 * Turns a confirmed hotel price into an order. placeOrder fetches the price by its id, checks
 * stock and guests, works out the fees and builds a product with one room for each guest, then
 * passes the result to validateAndPlaceOrder. The fees are computed once and used twice: in total
 * for the order amount, and divided among the rooms. The price is spent and the rooms are held
 * after the order exists, so a refusal before that leaves the guest free to correct the form and
 * send the same price again.
 */
import type {
  HotelOverrun,
  HotelPlaceOrderRequest,
  HotelPlaceOrderTraveller,
  HotelTrusteeFeeInfo,
} from '../../src/app/hotel/order-records.ts';
import type { TravelEmployee } from '../../src/app/people/records.ts';
import { Refusal, requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { bookedInvoice } from '../orders/invoices.ts';
import { validateAndPlaceOrder } from '../orders/validate-and-place-order.ts';
import { bookingSettingOf } from '../policy.ts';
import { employeeOf } from '../session.ts';
import { staffOf } from '../staff.ts';
import { hotelPolicyCheckOf } from '../hotel-policy-checks.ts';
import { newId } from '../server-state.ts';
import { pricedStayOf, seesAgreed, spendPricedStay } from './hotels.ts';
import type { PricedStay } from './hotels.ts';
import type { HotelProduct, StoredRoom } from './product.ts';
import { holdRooms, nightsOfStay, roomsOf } from './rooms.ts';
import { nightsOf } from './stays.ts';

/**
 * The travel agency's fee for each room and night. Some fees are text, because some real gateways send
 * numbers as text.
 */
const serviceFees: Record<string, number | string> = { 'corp-linjiang': '10', 'corp-audit': '10' };
/**
 * Organisations without an entry pay 20. The result can be text, so callers must convert it before
 * they calculate.
 */
export const serviceFeeOfCorp = (corpId: string) => serviceFees[corpId] ?? 20;
const serviceFeeOf = (call: Call<object>) => serviceFeeOfCorp(employeeOf(call).corpId);

/**
 * Some organisations have agreed on their own room prices with a hotel. For such a room, they pay this fee to
 * the travel agency that runs this app. The key is the organisation's id.
 */
const trusteeFees: Record<string, HotelTrusteeFeeInfo> = {
  'corp-haiyue': { chargeType: 'RoomNights', trusteeFee: 15 },
  'corp-hengzhun': { chargeType: 'Percentage', trusteeFee: '2.5' },
};
/**
 * Also answers getTrusteeServiceFee directly, so an organisation without an agreement gets a
 * record with type NotSupported instead of nothing.
 */
const trusteeFeeOf = (call: Call<object>): HotelTrusteeFeeInfo =>
  trusteeFees[employeeOf(call).corpId] ?? { chargeType: 'NotSupported', trusteeFee: 0 };

/**
 * The travel agency's fees for the whole stay: `trustee` if the organisation itself has agreed on the room
 * price with the hotel, otherwise `service`.
 */
function feesOf(call: Call<HotelPlaceOrderRequest>, { plan, roomsCount, amount }: PricedStay) {
  // Guests on other trips pay no fees, whatever kind of price they chose.
  if (call.body.travelType !== 'OnBusiness') return { service: 0, trustee: 0 };
  // `dayPrices` has one entry for each night, so 2 rooms for 3 nights make 6.
  const roomNights = roomsCount * plan.dayPrices.length;
  // The two fees exclude each other: a plan without a protocol code costs the service fee, and one
  // with a code costs the trustee fee.
  if (!plan.protocolCode) return { service: Number(serviceFeeOf(call)) * roomNights, trustee: 0 };
  const { chargeType, trusteeFee } = trusteeFeeOf(call);
  // What the fee is multiplied by, for each type. For 2 rooms, 3 nights and an amount of 1234,
  // RoomNights gives 6, so a fee of 15 costs 90. Percentage gives 12.34, so a fee of '2.5' costs
  // 30.85, which is rounded to 31.
  const shares = { NotSupported: 0, RoomNights: roomNights, Percentage: amount / 100 };
  return { service: 0, trustee: Math.round(Number(trusteeFee) * shares[chargeType]) };
}

/**
 * Returns the price as it was confirmed. The plan that is looked up again here serves to check the
 * stock and does not change the amount.
 */
function pricedStay(call: Call<HotelPlaceOrderRequest>): PricedStay {
  const priced = pricedStayOf(call, call.body.pricingResultId);
  // An unknown, expired or already spent id ends here alike.
  if (!priced) throw new Refusal(1, '报价已失效，请重新选择房型');
  const { hotel, room, plan, roomsCount } = priced;
  // Others may have taken rooms since the price was confirmed, so the stock is read again for the
  // same nights. `seesAgreed` must be passed as before, because an agreed plan could otherwise be
  // missing from the result.
  const now = roomsOf(call.serverState, hotel, nightsOfStay(priced), call.origin, seesAgreed(call))
    .find(({ roomCode }) => roomCode === room.roomCode)
    ?.ratePlans?.find(({ ratePlanCode }) => ratePlanCode === plan.ratePlanCode);
  if (!now?.roomCount || now.roomCount < roomsCount) throw new Refusal(1, '该房型已订完，请重新选择房型');
  return priced;
}

/**
 * Throws at the first rule that is broken. The order of the checks matters: the test for
 * duplicates relies on the number of guests being equal to the number of rooms.
 */
function checkPeople(call: Call<HotelPlaceOrderRequest>, { roomsCount }: PricedStay): void {
  const { travelers, contact, travelType } = call.body;
  if (travelers.length !== roomsCount) throw new Refusal(98, '入住人数与房间数不一致');
  // A repeated id makes the set smaller than the number of rooms. Guests without an id count as
  // the same guest.
  if (new Set(travelers.map(({ referenceId }) => referenceId)).size < roomsCount) {
    throw new Refusal(98, '同一入住人不能预订多间房');
  }
  if (travelers.some(({ name }) => !name)) throw new Refusal(98, '请完善入住人信息');
  // The mobile number must have 11 digits and start with 1.
  if (!contact.name || !/^1\d{10}$/.test(contact.mobile)) throw new Refusal(98, '请完善联系人信息');
  // Guests on a private trip need not be employees, so the staff check below does not apply to
  // them.
  if (travelType !== 'OnBusiness') return;
  const staff = new Set(staffOf(call.serverState, employeeOf(call).corpId).map(({ id }) => id));
  if (travelers.some(({ referenceId = '' }) => !staff.has(referenceId))) {
    throw new Refusal(98, '因公出行只能为本单位员工预订');
  }
}

/**
 * Compares the price of one room with the policy, and returns undefined if it is within the limit
 * or the trip is not for business. Each guest's room gets its own record with that guest's reason.
 */
function overrunOf(
  call: Call<HotelPlaceOrderRequest>,
  { hotel, plan }: PricedStay,
  { overPriceReasonText }: HotelPlaceOrderTraveller & { overPriceReasonText?: string },
): HotelOverrun | undefined {
  const days = plan.dayPrices.length;
  // `salesAmount` is the price of one room for all nights. The amount of the whole order would
  // make a booking of several rooms look too expensive.
  const policyCheck = hotelPolicyCheckOf(call, {
    cityCode: hotel.city.code,
    days,
    totalRoomFee: plan.salesAmount,
  });
  if (call.body.travelType !== 'OnBusiness' || !policyCheck.overrun) return undefined;
  // The total is taken from the full price, not from the rounded daily excess. For 3 nights at
  // 1000 in all and a limit of 300, the excess is 100, while 3 times the rounded 33.33 would give
  // 99.99.
  return {
    wasOver: true,
    authorizeStatus: 'None',
    employeeRankName: '普通员工',
    cityLevelName: policyCheck.cityLevelName,
    dayMaxPrice: policyCheck.dayPriceLimit,
    totalOverPrice: plan.salesAmount - policyCheck.dayPriceLimit! * days,
    overPriceReasonText,
  };
}

function roomOf(
  call: Call<HotelPlaceOrderRequest>,
  priced: PricedStay,
  guest: HotelPlaceOrderTraveller,
  fees: ReturnType<typeof feesOf>,
): StoredRoom {
  // Read again because `fees` holds amounts, while the order also records the rate and its type.
  const { chargeType, trusteeFee } = trusteeFeeOf(call);
  // The documents are taken out here, so that spreading `sent` below does not copy the whole list
  // into the order.
  const { employeeDocs, docs, ...sent } = guest as TravelEmployee & { docs?: TravelEmployee['employeeDocs'] };
  const document = (employeeDocs ?? docs)?.[0];
  return {
    // The order keeps the fields of the booking form. Of the guest's documents it keeps only the chosen one.
    ...sent,
    subOrderId: newId(),
    guestName: guest.name,
    docType: document?.docType,
    docNo: document?.docNo,
    belongedDeptName: sent.departmentName,
    approvalInfo: sent.approvalNo ? { approvalNo: sent.approvalNo } : undefined,
    overrun: overrunOf(call, priced, guest),
    feeInfo: {
      bookRoomFee: priced.plan.salesAmount,
      bookServiceFee: fees.service / priced.roomsCount,
      bookTrusteeFee: fees.trustee / priced.roomsCount,
      ...(fees.trustee && { configBookTrusteeChargeType: chargeType, configBookTrusteeFee: trusteeFee }),
    },
  };
}

/**
 * Copies hotel, room and plan details into the order, so it can show them without another look at
 * the catalogue. `stock` names the same hotel and plan for which placeOrder holds rooms.
 */
function productOf(
  call: Call<HotelPlaceOrderRequest>,
  priced: PricedStay,
  fees: ReturnType<typeof feesOf>,
): HotelProduct {
  const { hotel, room, plan } = priced;
  const { travelers, contact, invoice, latestArrivalTime, specialNotes, customizeData } = call.body;
  return {
    contactInfo: contact,
    invoice: bookedInvoice(invoice),
    latestArrivalTime,
    specialNotes,
    customizeData,
    customizeFieldName: bookingSettingOf(call, 'Hotel').customizeFieldConfig?.customizeFieldName,
    orderSource: 'Normal',
    dayPrices: plan.dayPrices,
    stock: { hotelId: hotel.id, planCode: plan.ratePlanCode },
    rooms: travelers.map(guest => roomOf(call, priced, guest, fees)),
    hotel: {
      name: hotel.name,
      address: hotel.address,
      contactTel: hotel.phone,
      latitude: hotel.point.lat,
      longitude: hotel.point.lon,
      hotelCode: hotel.id,
      cityCode: hotel.city.code,
      roomInfo: {
        roomName: room.roomName,
        bedType: plan.bedType,
        breakfast: plan.breakfast,
        windowType: plan.windowType,
        wifi: hotel.facilities?.wifi,
        area: room.area ? `${room.area}㎡` : undefined,
        floor: room.floor,
        pictures: room.pictures?.map(({ url }) => ({ pictureUrl: url })),
        rule: plan.returnRule,
        wasContractPrice: !!plan.protocolCode,
      },
    },
  };
}

/**
 * Returns the id of the new order.
 */
function placeOrder(call: Call<HotelPlaceOrderRequest>): string {
  const { serverState, body } = call;
  requireFields(body, 'pricingResultId', 'travelType', 'travelers', 'contact');
  const priced = pricedStay(call);
  checkPeople(call, priced);
  const { hotel, room, plan, roomsCount, checkInDate, checkOutDate } = priced;
  const fees = feesOf(call, priced);
  const product = productOf(call, priced, fees);
  const names = body.travelers.map(({ name }) => name);
  const days = plan.dayPrices.length;
  // Rooms within the limit have no overrun and drop out here. The entries are the same objects as
  // in `product.rooms`, not copies.
  const violations = product.rooms.flatMap(({ overrun }) => overrun ?? []);
  const order = validateAndPlaceOrder<HotelProduct>(
    call,
    {
      bizType: 'Hotel',
      travelType: body.travelType,
      stage: 'UnPaid',
      amount: priced.amount + fees.service + fees.trustee,
      units: nightsOf(names, checkInDate, days),
      product,
      summary: {
        hotel: {
          hotelNameCn: hotel.name,
          cityName: hotel.city.name,
          roomTypeNameCn: room.roomName,
          checkInDate,
          checkOutDate,
          days,
          roomsCount,
          travellers: names.map(travellerName => ({ travellerName })),
        },
      },
    },
    {
      isOver: violations.length > 0,
      lacksReason: violations.some(({ overPriceReasonText }) => !overPriceReasonText),
      travellers: body.travelers.map(guest => ({
        ...(guest as TravelEmployee),
        employeeId: guest.referenceId,
      })),
      customizeData: body.customizeData,
    },
  );
  // If the order has approval sheets, each violation waits for approval. Because the objects are
  // shared, this also changes the rooms of the product.
  if (order.sheets.length) for (const violation of violations) violation.authorizeStatus = 'WaitAuthorize';
  // From here on, a second order with this id is refused.
  spendPricedStay(call, body.pricingResultId);
  // Takes the rooms out of stock for each night of the stay, so later searches show fewer of them.
  holdRooms(serverState, hotel.id, plan.ratePlanCode, nightsOfStay(priced), roomsCount);
  return order.id;
}

const base = '/front/v1/hotel/';

export const hotelBookingArea: Area = {
  signedIn: {
    [`${base}getBookingServiceFee`]: serviceFeeOf,
    [`${base}getTrusteeServiceFee`]: trusteeFeeOf,
    [`${base}placeOrder`]: placeOrder,
  },
};
