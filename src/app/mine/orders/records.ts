import type { OrderProductType } from '@app/core/constants/kinds';
import type { OrderStatus } from '@app/core/constants/order-states';

export interface OrderTraveller {
  travellerName: string;
}

/** One leg of a flight or train journey. The date-time texts sort in the order of time. */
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
  /** Nights. */
  days: number;
  roomsCount: number;
  travellers?: OrderTraveller[];
}

/** A product without pages of its own, such as a visa or an airport pick-up. */
export interface CommonOrderService {
  productName: string;
  cityName: string;
  departureDate: string;
  arrivalDate: string;
  travellers?: OrderTraveller[];
}

/** One order as lists show it; only the block of its product is filled. */
export interface OrderListItem {
  id: string;
  bizType: OrderProductType;
  /** A code of the product's dictionary. */
  status: OrderStatus;
  /** In yuan. */
  totalAmount: number;
  bookingTime: string;
  /** The place in the list, handed back as `searchAfter`. */
  sortValues: unknown[];
  flight?: { routes: ListedFlight[]; travellers?: OrderTraveller[] };
  train?: { routes: ListedTrain[]; travellers?: OrderTraveller[] };
  hotel?: HotelStay;
  commonOrder?: CommonOrderService;
}

/** The categories of the order centre; an empty one stands for all orders. */
export type OrderCategory = 'UnPaid' | 'Processing' | 'ToTravel' | 'RefundOrCancel';

export interface OrderListQuery {
  /** `sortValues` of the last order received; absent for the first page. */
  searchAfter?: unknown[];
  pageSize: number;
  queryCategory?: OrderCategory | null;
  /** Hotel, city or traveller. */
  keyword?: string;
  status?: string[];
}

export interface OrderListResult {
  orders: OrderListItem[];
  hasNext: boolean;
}
