/*
 * Places international flight orders and reports the service fee. placeOrder looks up the chosen
 * offers and their latest prices, checks the people, takes the seats, and then builds the product
 * that validateAndPlaceOrder turns into an order awaiting payment. The checks come before the
 * seats are taken, so a refusal by them needs no undoing. Once the seats are taken, an error in
 * the remaining steps gives them back before it reaches the caller.
 */
import type {
  CommonFlightPassenger,
  IntFlightPlaceOrderRequest,
} from '../../src/app/int-flight/booking-records.ts';
import { removeEmptyFields } from '../../src/app/shared/format/empty-fields.ts';
import { Refusal, requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { fareTypeOf } from '../flight/product.ts';
import { validateAndPlaceOrder } from '../orders/validate-and-place-order.ts';
import { employeeOf } from '../session.ts';
import { staffOf } from '../staff.ts';
import { travellersOf } from '../travellers.ts';
import { latestPricesOf, chosenOffers, docsFor, simulateOtherBuyers, takeSeats } from './offers.ts';
import type { StoredOffer } from './offers.ts';
import { feeOf, intFlightParts, routesOf, serviceFee } from './product.ts';
import type { IntFlightProduct, StoredPassenger } from './product.ts';

/**
 * Throws a refusal at the first problem found and returns nothing otherwise. It needs at least one
 * chosen offer with segments, because it reads the dates of the first and last segment.
 */
function checkPeople(
  { passengers, contact }: IntFlightPlaceOrderRequest,
  chosen: readonly StoredOffer[],
): void {
  if (!passengers?.length) throw new Refusal(98, '请添加乘机人');
  if (passengers.length > 9) throw new Refusal(98, '每个订单最多预订9位乘机人');
  const segments = chosen.flatMap(({ offer }) => offer.route.segments);
  const start = segments[0].departure.date;
  const end = segments[segments.length - 1].arrival.date;
  for (const { surnameEn, givenNameEn, mobile, doc } of passengers) {
    // A missing document becomes an empty object, so the passenger is refused as incomplete
    // instead of causing a type error.
    const { docType, docNo, birthday, gender, countryCode, docExpiredDate } = doc ?? {};
    if (!surnameEn || !givenNameEn || !mobile || !docType || !docNo || !birthday || !gender || !countryCode) {
      throw new Refusal(98, '请完善乘机人信息');
    }
    // The age counts on the day of the first departure, not on the day of booking.
    if (fareTypeOf(birthday, start) !== 'Adult') throw new Refusal(98, '当前仅支持成人订票');
    if (!docsFor(chosen, countryCode).includes(docType)) throw new Refusal(98, '该行程不支持所选证件类型');
    // The document must last until the final arrival of the whole journey, return trip included.
    // Expiry on that very day is accepted. The comparison is between strings, so both dates need
    // the same year-first form.
    if (!docExpiredDate || docExpiredDate < end) throw new Refusal(98, '证件有效期不足，请更换证件');
  }
  // The document type is part of the key, so equal numbers on two different types do not clash.
  // Three passengers with the keys A, B and A leave a set of 2, which is less than 3 and is
  // refused.
  const numbers = passengers.map(({ doc }) => `${doc?.docType} ${doc?.docNo}`);
  if (new Set(numbers).size < passengers.length) throw new Refusal(98, '不同乘客不能使用相同证件');
  // The mobile number must be a 1 followed by exactly ten digits; a missing one is tested as an
  // empty string and fails.
  if (!contact?.name || !/^1\d{10}$/.test(contact.mobile ?? '')) throw new Refusal(98, '请完善联系人信息');
}

/**
 * Finds the stored record of a passenger. It has the Chinese name, while the booking form only has the
 * English one.
 */
function personOf(call: Call<object>, { employeeId, travellerId }: CommonFlightPassenger) {
  // An employee id takes precedence over a traveller id. The result is undefined if no record
  // matches.
  if (!employeeId) return travellersOf(call).find(({ id }) => id === travellerId);
  return staffOf(call.serverState, employeeOf(call).corpId).find(({ id }) => id === employeeId);
}

/**
 * The fields of a passenger that the order stores as the app has sent them: all except the list of documents
 * and the frequent flyer card.
 */
const sentOf = ({ orginDoc: _others, aeroplanCard: _card, ...sent }: CommonFlightPassenger) =>
  removeEmptyFields(sent) as Partial<StoredPassenger>;

function passengerOf(
  call: Call<object>,
  passenger: CommonFlightPassenger,
  index: number,
  fees: StoredPassenger['fees'],
): StoredPassenger {
  const { surnameEn, givenNameEn, aeroplanCard, belongedDeptName } = passenger;
  // Without a stored record the Chinese names stay undefined and the order can still go ahead.
  const { surnameCn, givenNameCn } = personOf(call, passenger) ?? {};
  // The sent fields are spread first so that the values computed here win over fields of the same
  // name in the request. Surname "Lin" and given name "Zhiyuan" become "LIN/ZHIYUAN", and the ids
  // count from "1" in the order of the request.
  return {
    ...sentOf(passenger),
    passengerId: String(index + 1),
    passengerName: `${surnameEn}/${givenNameEn}`.toUpperCase(),
    surnameCn,
    givenNameCn,
    passengerType: 'Adult',
    aeroplanCards: aeroplanCard ? [aeroplanCard] : [],
    belongedDeptFullName: belongedDeptName ?? undefined,
    fees,
  };
}

function placeOrder(call: Call<IntFlightPlaceOrderRequest>): string {
  const { serverState, body } = call;
  requireFields(body, 'routes', 'travelType', 'contact');
  const chosen = chosenOffers(serverState, body.routes);
  const prices = latestPricesOf(serverState, body.routes);
  checkPeople(body, chosen);
  if (body.requireReimbursement) requireFields(body.distribution ?? {}, 'consignee', 'mobile', 'address');
  simulateOtherBuyers(serverState, chosen);
  const stocks = chosen.flatMap(kept => kept.stocks);
  // This stands outside the try block: if taking the seats fails, the catch block must not return
  // seats on its behalf.
  takeSeats(serverState, stocks, body.passengers.length);
  try {
    const isOnBusiness = body.travelType === 'OnBusiness';
    // Prices and chosen offers are matched by position, so both lists must keep the order of the
    // requested routes. On a business trip, an offer with two legs carries twice the service fee;
    // other travel types carry none. The passengers share the resulting list of fees.
    const fees = prices.map((price, trip) =>
      feeOf(price, isOnBusiness ? serviceFee * chosen[trip].legs.length : 0),
    );
    const product: IntFlightProduct = {
      routes: routesOf(chosen),
      isRoundTrip: chosen.length > 1,
      passengers: body.passengers.map((passenger, index) => passengerOf(call, passenger, index, fees)),
      contactInfo: {
        name: body.contact.name,
        mobile: body.contact.mobile,
        email: body.contact.email || undefined,
      },
      specialNotes: body.specialNotes,
      orderSource: 'Normal',
    };
    const order = validateAndPlaceOrder<IntFlightProduct>(
      call,
      { ...intFlightParts(product), travelType: body.travelType, stage: 'UnPaid' },
      {
        isOver: false,
        lacksReason: false,
        travellers: body.passengers.map(({ employeeId, projectId, approvalNo }) => ({
          employeeId: employeeId ?? undefined,
          projectId: projectId ?? undefined,
          approvalNo: approvalNo ?? undefined,
        })),
        customizeData: body.customizeData,
      },
    );
    return order.id;
  } catch (error) {
    // The negative count reverses the earlier call, so it must use the same stocks and the same
    // number of passengers. Rethrowing keeps the original refusal for the caller.
    takeSeats(serverState, stocks, -body.passengers.length);
    throw error;
  }
}

const base = '/front/v1/intFlight/';

export const intFlightBookingArea: Area = {
  signedIn: {
    [`${base}orderProcess/placeOrder`]: placeOrder,
    [`${base}orderQuery/queryServiceFee`]: call => {
      requireFields(call.query, 'operateCategory');
      return serviceFee;
    },
  },
};
