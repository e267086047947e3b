import type { OrderProductType } from '@app/core/constants/kinds';
import type { OrderStatus } from '@app/core/constants/order-states';

export interface OrderTraveller {
  travellerName: string;
}

/**
 * A flight or train of a journey. The dates are texts such as "2026-03-01 08:30:00". If they are sorted as
 * texts, they are also sorted by time.
 */
interface OrderRoute {
  departureCityName: string;
  arrivalCityName: string;
  departureDate: string;
  arrivalDate: string;
}
export interface ListedFlight extends OrderRoute {
  airlineName: string;
  flightNo: string;
  departureAirportName?: string;
  departureTerminal?: string;
}
export interface ListedTrain extends OrderRoute {
  departureStationName: string;
  arrivalStationName: string;
}

export interface HotelStay {
  hotelNameCn: string;
  hotelNameEn?: string;
  cityName: string;
  checkInDate: string;
  checkOutDate: string;
  roomTypeNameCn: string;
  /** The number of nights. */
  days: number;
  roomsCount: number;
  travellers?: OrderTraveller[];
}

/** A product without pages of its own, such as a visa or an airport pick-up. */
export interface CommonProduct {
  productName: string;
  cityName: string;
  departureDate: string;
  arrivalDate: string;
  travellers?: OrderTraveller[];
}

/**
 * An order as lists show it. Of `flight`, `train`, `hotel` and `commonOrder`, only the one for its product is
 * set.
 */
export interface OrderListItem {
  id: string;
  bizType: OrderProductType;
  /** A code of the dictionary with the product's order states, such as "HotelOrderStatus". */
  status: OrderStatus;
  /** In yuan. */
  totalAmount: number;
  bookingTime: string;
  /** The order's position in the list. The request for the next page sends it back as `searchAfter`. */
  sortValues: unknown[];
  flight?: { routes: ListedFlight[]; travellers?: OrderTraveller[] };
  train?: { routes: ListedTrain[]; travellers?: OrderTraveller[] };
  hotel?: HotelStay;
  commonOrder?: CommonProduct;
}

/** The tabs of the order list, except the one with all orders. */
export type OrderCategory = 'UnPaid' | 'Processing' | 'ToTravel' | 'RefundOrCancel';

export interface OrderListQuery {
  /** `sortValues` of the last order that was loaded; missing for the first page. */
  searchAfter?: unknown[];
  pageSize: number;
  queryCategory?: OrderCategory | null;
  /** Part of a hotel, city or traveller name. */
  keyword?: string;
  status?: string[];
}

export interface OrderListResult {
  orders: OrderListItem[];
  hasNext: boolean;
}
