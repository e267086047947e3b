/*
 * Holds the flights, order and penalty rules that the flight samples show. Two flights are wrapped
 * into `trips`, and the order is derived from these, so its routes and tickets follow the trips in
 * number and order. The values are module constants shared by every importer; a widget that
 * changed one would change it for the others until the app is reloaded.
 */
import type { FlightInfo, FlightRouteInfo } from '@app/flight/shared/flight-records';
import { segmentOf } from '@app/flight/shared/flight-view/segments';
import type { FlightOrderDetail } from '@app/flight/shared/order-records';
import type { PenaltyRoute } from '@app/flight/shared/penalty-detail/penalties';

/**
 * The plain case: a morning flight within one day, without stops. It is also the base from which
 * `overnight` is copied.
 */
const outbound: FlightInfo = {
  id: 'F1',
  flightNo: 'MU5101',
  airline: 'MU',
  airlineName: '东方航空',
  planeType: '333',
  meal: '早餐',
  stops: 0,
  approachingDepartureTime: true,
  departure: {
    dateTime: '2026-12-28 07:30',
    cityCode: 'SHA',
    cityName: '上海',
    airportCode: 'SHA',
    airportName: '虹桥机场',
    terminal: 'T2',
  },
  arrival: {
    dateTime: '2026-12-28 09:50',
    cityCode: 'BJS',
    cityName: '北京',
    airportCode: 'PEK',
    airportName: '首都机场',
    terminal: 'T3',
  },
};

/**
 * The awkward case: long names, a code share and an arrival on the next day, which is also the
 * next year. The spread is shallow, so `departure` and `arrival` are spread again; otherwise the
 * new objects would lose the fields not listed here. `planeType` and `stops` come from `outbound`.
 */
const overnight: FlightInfo = {
  ...outbound,
  id: 'F2',
  flightNo: 'CZ6902',
  airline: 'CZ',
  airlineName: '中国南方航空股份有限公司',
  meal: '晚餐和一份清真点心',
  approachingDepartureTime: false,
  codeShare: true,
  opFlightNo: 'MF1208',
  departure: {
    ...outbound.departure,
    dateTime: '2026-12-31 21:10',
    cityName: '乌鲁木齐',
    airportName: '天山国际机场',
    terminal: 'T4',
  },
  arrival: {
    ...outbound.arrival,
    dateTime: '2027-01-01 03:45',
    cityName: '上海',
    airportName: '浦东国际机场',
    terminal: 'T2',
  },
};

/**
 * The listed price is set 100 above the actual one: 1180 gives a `bunkPrice` of 1280. Both trips
 * share the ids `S1` and `B1`, so only the flight id tells them apart.
 */
const trip = (flightInfo: FlightInfo, factBunkPrice: number): FlightRouteInfo => ({
  flightsId: 'S1',
  flightInfo,
  bunk: {
    id: 'B1',
    bunkType: 'Y',
    bunkCode: 'Y',
    bunkName: '经济舱',
    adultPrice: { bunkPrice: factBunkPrice + 100, factBunkPrice, discount: 7.5, airportFee: 50, oilFee: 20 },
  },
});
export const trips = [trip(outbound, 1180), trip(overnight, 12600.5)];

const names = ['林知远', 'ALEXANDRA-MARGUERITE/VON HOHENSTEIN', '林小舟'];
/**
 * Runs parallel to `names`: the type of a passenger is found by position, so both lists must grow
 * together. The third passenger is the child.
 */
const kinds = ['Adult', 'Adult', 'Child'];

/**
 * An unpaid round trip for three passengers. Each passenger gets one ticket per trip, with an id
 * made of both positions: the second passenger has `10` and `11`. Only the first has a department
 * and insurance, the latter on both tickets, and only the second has a passport, so widgets meet
 * filled and empty fields in one order.
 */
export const order: FlightOrderDetail = {
  id: '7',
  bigOrderId: '8',
  bigOrderNo: '202612250001',
  status: 'Submited',
  paymentStatus: 'UnPaid',
  payMode: 'Personally',
  orderFlag: 'Normal',
  routeType: 'RoundTrip',
  travelType: 'OnBusiness',
  paymentAmount: 7033,
  createTime: '2026-12-25 09:00',
  flightOrderOperation: { canBePaid: true },
  contactInfo: { name: '林知远', mobile: '138****8000', email: 'zhiyuan.lin@haiyue-precision.example' },
  routes: trips.map(({ flightInfo, bunk }) => ({ segments: [segmentOf(flightInfo, bunk)] })),
  passengers: names.map((passengerName, index) => ({
    passengerName,
    passengerType: kinds[index],
    docType: index === 1 ? 'Passport' : 'IdCard',
    docNo: '1101**********002X',
    docNoCiphertext: 'secret',
    belongedDeptName: index ? '' : '华东区域市场与客户成功部',
    flightOrderTicketBos: trips.map((_, route) => ({
      feeInfo: {
        ticketId: `${index}${route}`,
        ticketFee: 1180.5,
        airportFee: 50,
        oilFee: 20,
        serviceFee: 15,
      },
      insurance: index === 0 ? [{ insuranceProductCode: 'FLIGHT_DELAY_25', unitPrice: 20 }] : [],
    })),
  })),
};

/**
 * One segment with rules for adults only. The no-show refund is allowed but has no amount, unlike
 * the two rules with 1500 and 800, so the widget must cope with a missing figure.
 */
export const internationalRoute: PenaltyRoute = {
  segments: [
    {
      departure: { cityName: '上海' },
      arrival: { cityName: '圣弗朗西斯科' },
      baggage: {
        adtBaggageAllowance: {
          baggageAllowance: { allowedPieces: 2, allowedWeight: 23, allowedWeightUnit: 'KG' },
          handBaggageAllowance: { allowedPieces: 1, allowedWeight: 7, allowedWeightUnit: 'KG' },
        },
      },
    },
  ],
  penalty: {
    adtPenalty: {
      returnPenalty: {
        beforeDeparture: { allowed: true, amount: 1500 },
        noShowBeforeDeparture: { allowed: true },
      },
      changePenalty: { beforeDeparture: { allowed: true, amount: 800 } },
    },
  },
};
