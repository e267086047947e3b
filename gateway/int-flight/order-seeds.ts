import { moment } from '../clock.ts';
import { chineseNameOf } from '../documents.ts';
import { pseudoRandom } from '../pseudo-random.ts';
import { seedOrders } from '../orders/seeds.ts';
import type { Order } from '../orders/orders.ts';
import { corporations } from '../people.ts';
import { insurances } from '../resources/catalogue.ts';
import { staffOf } from '../staff.ts';
import type { ServerState } from '../server-state.ts';
import { offerFrom } from './offers.ts';
import { feeOf, intFlightParts, routesOf, serviceFee } from './product.ts';
import type { IntFlightProduct, StoredPassenger } from './product.ts';
import type { Cabin } from './timetable.ts';

/**
 * The demo orders. A line with only an employee id names the user who has placed the orders below it.
 * Columns of an order: id, stage (with the state of its tickets), days since the booking ("6m": 6 minutes) |
 * passengers | flights | features.
 * Flights: days from today (-1: yesterday), cities, earliest departure, cabin, number of flights; " + "
 * stands before the return flight.
 * Features:
 * - "notes": the order contains a special request of the user.
 * - "build": customer service has created the order, not the user in the app.
 * - "insured": the passengers are insured.
 */
const table = `
emp-lin-haiyue
260100843 Issued 1 | 林知远 | 16 上海 新加坡 16:00 Y
260100845 Issued 1 | 林知远 | 20 新加坡 上海 20:00 Y
emp-he-haiyue
260700201 UnPaid 6m | 何景行 | 12 上海 东京 09:00 Y
260700202 Issued:Returned,Booked 3 | 周予安 何景行 许念 | 15 上海 首尔 09:00 Y
260700203 Issued 4 | 何景行 周予安 | 22 上海 东京 10:00 Y + 27 东京 上海 14:00 Y | notes
260700204 Issued 6 | 何景行 | 31 上海 伦敦 00:00 Y 2 | build
260700205 Issued 8 | 何景行 许念 | 36 上海 新加坡 08:00 C | insured
260700206 Issued:ChangeApply 5 | 何景行 | 41 上海 巴黎 08:00 Y
260700207 Issued 30 | 何景行 | -1 上海 首尔 09:00 Y + 6 首尔 上海 14:00 Y`;

function passengerOf(
  serverState: ServerState,
  name: string,
  index: number,
  fees: StoredPassenger['fees'],
  isInsured: boolean,
): StoredPassenger {
  const person = staffOf(serverState, corporations.manufacturer.corpId).find(
    one => chineseNameOf(one) === name,
  )!;
  const passport = person.employeeDocs?.find(({ docType }) => docType === 'Passport');
  const travel = insurances.find(({ type }) => type === 'Travel')!;
  return {
    passengerId: String(index + 1),
    passengerName: `${person.surnameEn}/${person.givenNameEn}`,
    surnameCn: person.surnameCn,
    givenNameCn: person.givenNameCn,
    surnameEn: person.surnameEn,
    givenNameEn: person.givenNameEn,
    passengerType: 'Adult',
    mobile: person.mobile,
    email: person.email,
    doc: {
      docType: 'Passport',
      docNo: passport?.docNo ?? `EC${String(pseudoRandom(name)).slice(0, 7)}`,
      docExpiredDate: passport?.expiredDate ?? '2033-09-14',
      countryCode: person.nationality,
      birthday: person.birthday,
      gender: person.gender,
    },
    aeroplanCards: index ? [] : [{ airlineCode: 'MU', cardNo: '620074518306' }],
    belongedDeptName: person.departmentName,
    belongedDeptFullName: `${corporations.manufacturer.corpShortName} / ${person.departmentName}`,
    fees,
    insurances: isInsured
      ? [
          {
            insuranceProductCode: travel.code,
            insuranceTypeCode: travel.type!,
            unitPrice: travel.price,
            insuranceCount: 1,
            insuranceDescription: travel.description,
          },
        ]
      : undefined,
  };
}

export const seedIntFlightOrders = (serverState: ServerState): Order<IntFlightProduct>[] =>
  seedOrders<IntFlightProduct>('IntFlight', table, {}, ([, names, trips, features = '']) => {
    const chosen = trips.split(' + ').map(text => {
      const [days, from, to, earliest, cabin, hops = '1'] = text.split(' ');
      const start = moment(Number(days), earliest);
      return offerFrom(serverState, [from, to], start, cabin as Cabin, Number(hops));
    });
    const fees = chosen.map(({ offer, legs }) => feeOf(offer.price.adultPrice, serviceFee * legs.length));
    const passengers = names
      .split(' ')
      .map((name, index) => passengerOf(serverState, name, index, fees, features === 'insured'));
    return intFlightParts({
      routes: routesOf(chosen),
      isRoundTrip: chosen.length > 1,
      passengers,
      contactInfo: {
        name: names.split(' ')[0],
        mobile: passengers[0].mobile ?? '',
        email: passengers[0].email,
      },
      specialNotes: features === 'notes' ? '请安排两人相邻的靠走道座位' : undefined,
      orderSource: features === 'build' ? 'Build' : 'Normal',
    });
  });
