/*
 * Takes bookings of international hotels and reports the service fee. A booking request passes
 * through three stages: the offer is looked up, the contact and guests are checked against that
 * offer, and the order is built and handed to `validateAndPlaceOrder`. Prices, room count and
 * dates come from the offer, not from the request, so the client can't alter them. A failed check
 * throws a `Refusal`, which ends the request before an order is built. The set of raised rooms in
 * the server state is the only thing these checks change.
 */
import type { IntHotelPlaceOrderRequest } from '../../src/app/int-hotel/order-records.ts';
import { Refusal, requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { departmentsOf, projectsOf } from '../departments.ts';
import { nightsOf } from '../hotel/stays.ts';
import { bookedInvoice } from '../orders/invoices.ts';
import { validateAndPlaceOrder } from '../orders/validate-and-place-order.ts';
import { employeeOf } from '../session.ts';
import { staffOf } from '../staff.ts';
import { newId } from '../server-state.ts';
import { intOfferOf } from './hotels.ts';
import type { IntOffer } from './hotels.ts';
import { intServiceFee, keptHotelOf } from './product.ts';
import type { IntHotelProduct } from './product.ts';
import { raisedRooms } from './rooms.ts';

/**
 * Finds the offer by its rate plan and simulates two failures that depend on the room name. A room
 * with 尾房 in its name is always sold out. A room with 特惠 is refused once with code 2, and later
 * attempts pass. The key is the hotel and room name, so an attempt with another rate plan of the
 * same room passes too.
 */
function offerOf(call: Call<IntHotelPlaceOrderRequest>): IntOffer {
  const offer = intOfferOf(call, call.body.identifier.ratePlanId);
  if (!offer) throw new Refusal(1, '报价已失效，请重新选择房型');
  const roomName = offer.room.roomNameCn!;
  if (roomName.includes('尾房')) throw new Refusal(1, '该房型已订完，请重新选择房型');
  const raised = raisedRooms(call.serverState);
  const key = `${offer.hotel.id} ${roomName}`;
  if (roomName.includes('特惠') && !raised.has(key)) {
    // The key must be stored before the throw. Otherwise each new attempt would be refused again.
    raised.add(key);
    throw new Refusal(2, '房价已上涨，请重新选择房型');
  }
  return offer;
}

/**
 * The checks run from the contact to the rooms to the single guests, and the first one that fails
 * decides the message.
 */
function checkPeople(call: Call<IntHotelPlaceOrderRequest>, { roomCount, occupancy }: IntOffer): void {
  const { rooms, contact, travelType } = call.body;
  const { name, mobile, email } = contact;
  // The mobile number needs 11 digits and starts with 1. A missing email is tested as an empty
  // text and is refused.
  if (!name || !/^1\d{10}$/.test(mobile) || !/^\S+@\S+\.\S+$/.test(email ?? '')) {
    throw new Refusal(98, '请完善联系人信息');
  }
  if (rooms.length !== roomCount) throw new Refusal(98, '入住人与房间数不一致');
  if (rooms.some(({ travelers }) => !travelers.length)) throw new Refusal(98, '每间房至少填写一位入住人');
  // The limit applies to each room by itself and counts only the adults of the offer. With
  // `adultCount` 2, two rooms may have two guests each, but not three and one.
  if (rooms.some(({ travelers }) => travelers.length > occupancy.adultCount)) {
    throw new Refusal(98, '入住人数超过所选人数');
  }
  const guests = rooms.flatMap(({ travelers }) => travelers);
  if (guests.some(({ surnameEn, givenNameEn }) => !surnameEn?.trim() || !givenNameEn?.trim())) {
    throw new Refusal(98, '请填写入住人的英文姓名');
  }
  // The set covers the guests of all rooms, so a person can't be in two rooms of one order either.
  // Two guests without a `referenceId` count as the same person.
  if (new Set(guests.map(({ referenceId }) => referenceId)).size < guests.length) {
    throw new Refusal(98, '同一入住人不能重复入住');
  }
  // The staff check below is for business trips only. Other trips may include people from outside
  // the company.
  if (travelType !== 'OnBusiness') return;
  const staff = new Set(staffOf(call.serverState, employeeOf(call).corpId).map(({ id }) => id));
  if (guests.some(({ referenceId = '' }) => !staff.has(referenceId))) {
    throw new Refusal(98, '因公出行只能为本单位员工预订');
  }
}

/**
 * Copies names and phone numbers into the order beside the ids. `mobile` comes after the spread,
 * so the staff record replaces whatever the request contains, and a guest who isn't staff gets
 * none. Each call creates new sub-order ids, so call it once per order.
 */
function keptRooms(call: Call<IntHotelPlaceOrderRequest>): IntHotelProduct['rooms'] {
  const { corpId } = employeeOf(call);
  const staff = staffOf(call.serverState, corpId);
  const nameIn = (list: readonly { id: string; name: string }[], wanted?: string) =>
    list.find(({ id }) => id === wanted)?.name;
  return call.body.rooms.map(({ travelers }) => ({
    subOrderId: newId(),
    returnFees: [],
    guests: travelers.map(guest => ({
      ...guest,
      mobile: staff.find(({ id }) => id === guest.referenceId)?.mobile,
      belongedDeptName: nameIn(departmentsOf(corpId), guest.belongedDeptId),
      projectName: nameIn(projectsOf(corpId), guest.projectId),
    })),
  }));
}

function placeOrder(call: Call<IntHotelPlaceOrderRequest>): string {
  const { body } = call;
  requireFields(body, 'identifier', 'rooms', 'contact', 'travelType');
  // The offer must come first, because `checkPeople` compares the rooms with its room count and
  // occupancy. A first attempt at a 特惠 room therefore uses up its refusal even if the guests are
  // incomplete.
  const offer = offerOf(call);
  checkPeople(call, offer);
  const { hotel, room, plan, roomCount, occupancy, checkInDate, checkOutDate, nationality } = offer;
  // There is one price for each night, so the length of this list is also the length of the stay.
  const prices = plan.prices!.map(({ stayDate, price }) => ({ stayDate, price: Number(price) }));
  const days = prices.length;
  // The fee counts per room and night: a fee of 20 for 3 nights and 2 rooms gives 120.
  const serviceFee = body.travelType === 'OnBusiness' ? intServiceFee(call) * days * roomCount : 0;
  // Adds whole cents, because sums of decimal fractions can be slightly off. Nights at 388.10 and
  // 402.20 in 2 rooms give (38810 + 40220) * 2 = 158060 cents, which is 1580.6 in the order.
  const cents = prices.reduce((sum, { price }) => sum + Math.round(price * 100), 0) * roomCount;
  const guests = body.rooms.flatMap(({ travelers }) => travelers);
  const order = validateAndPlaceOrder<IntHotelProduct>(
    call,
    {
      bizType: 'IntHotel',
      travelType: body.travelType,
      stage: 'UnPaid',
      amount: cents / 100 + serviceFee,
      units: nightsOf(
        body.rooms.map(({ travelers }) => travelers.map(({ name }) => name).join('、')),
        checkInDate,
        days,
      ),
      product: {
        // The request has no city code if the user books the hotel of an old order again.
        cityCode: body.cityCode || hotel.city.cityCode,
        adultCount: occupancy.adultCount,
        childCount: occupancy.childCount,
        childAgeDetails: occupancy.childAgeDetails,
        nationality,
        contactInfo: body.contact,
        specialNotes: body.specialNotes,
        orderSource: 'Normal',
        invoice: bookedInvoice(body.invoice),
        hotel: keptHotelOf(hotel, room, plan),
        prices,
        rooms: keptRooms(call),
        serviceFee,
      },
      summary: {
        hotel: {
          hotelNameCn: hotel.nameCn,
          hotelNameEn: hotel.name,
          cityName: hotel.city.cityNameCn,
          roomTypeNameCn: room.roomNameCn!,
          checkInDate,
          checkOutDate,
          days,
          roomsCount: roomCount,
          travellers: guests.map(({ name }) => ({ travellerName: name })),
        },
      },
    },
    {
      isOver: false,
      lacksReason: false,
      travellers: guests.map(guest => ({ ...guest, employeeId: guest.referenceId })),
      customizeData: body.customizeData,
    },
  );
  return order.id;
}

const base = '/front/v1/intHotel/';

/**
 * Both fee queries use the function that `placeOrder` calculates with, so a change to it affects
 * the displayed fee and the charged one together.
 */
export const intHotelBookingArea: Area = {
  signedIn: {
    [`${base}getBookingServiceFee`]: intServiceFee,
    [`${base}getReturningServiceFee`]: intServiceFee,
    [`${base}placeOrder`]: placeOrder,
  },
};
