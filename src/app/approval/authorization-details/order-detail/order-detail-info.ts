/*
 * Maps flight, hotel and train orders to one common shape, so that a single template can show them
 * all. The entry function picks the mapping by product type, and each mapping builds its people
 * with the same helper, which keeps a reference to the original record for the detail page. Lists
 * that are missing in the order become empty ones, and fields that a product doesn't fill stay
 * undefined.
 */
import type { BizType } from '@app/core/constants';
import type { FlightOrderDetail, OrderContactInfo } from '@app/flight/shared/order-records';
import type { HotelOrder } from '@app/hotel/order-records';
import { lastArrivalText } from '@app/shared/format/dates/day-text';
import { kindOfRailDoc } from '@app/shared/format/documents/rail-documents';
import { type PurchasedInsurance, purchasedInsurances } from '@app/shared/format/flight/purchased-insurances';
import type { TrainOrder } from '@app/train/order-records';

export type ProductOrder = FlightOrderDetail | HotelOrder | TrainOrder;

export interface AuthOrderPerson {
  name: string;
  docType?: string;
  docNo?: string;
  departmentName?: string;
  /** The record of this person in the order. The person's detail page shows it. */
  source: object;
}

/** The details that the authorisation page shows for orders of any product. */
export interface AuthOrderDetailInfo {
  /** The label beside the names, such as "乘机人". */
  nameTitle: string;
  title: string;
  persons: AuthOrderPerson[];
  contactInfo?: OrderContactInfo;
  bookingTime?: string;
  latestArrivalTime?: string;
  customizeFieldName?: string;
  customizeData?: string;
  insurances?: PurchasedInsurance[];
}

/**
 * Copies only the fields for the overview row and keeps the record itself as source. The name is a
 * separate argument because passengers and guests store it under different properties.
 */
const personOf = <T extends { docType?: string; docNo?: string }>(
  name: string,
  source: T,
): AuthOrderPerson => ({
  name,
  docType: source.docType,
  docNo: source.docNo,
  source,
});

/**
 * Tests for the presence of the key, not for a value: an order with the key bookingTime uses it
 * even if it is undefined, and only an order without that key uses bookingDateTime.
 */
const bookingTimeOf = (order: { bookingTime?: string; bookingDateTime?: string }) =>
  'bookingTime' in order ? order.bookingTime : order.bookingDateTime;

function ofFlight(order: FlightOrderDetail): AuthOrderDetailInfo {
  const { contactInfo, customizeFieldName, customizeData } = order;
  const passengers = order.passengers ?? [];
  return {
    nameTitle: '乘机人',
    title: '乘机人信息',
    persons: passengers.map(passenger => personOf(passenger.passengerName, passenger)),
    insurances: purchasedInsurances(order),
    bookingTime: bookingTimeOf(order),
    contactInfo,
    customizeFieldName,
    customizeData,
  };
}

/**
 * The department comes from the guest's belongedDeptName, which personOf doesn't read, so it is
 * added after the spread.
 */
function ofHotel(order: HotelOrder): AuthOrderDetailInfo {
  const { contactInfo, customizeFieldName, customizeData, latestArrivalTime, guests } = order;
  return {
    nameTitle: '入住人',
    title: '房间信息',
    persons: (guests ?? []).map(guest => ({
      ...personOf(guest.guestName, guest),
      departmentName: guest.belongedDeptName,
    })),
    bookingTime: bookingTimeOf(order),
    contactInfo,
    customizeFieldName,
    customizeData,
    latestArrivalTime: lastArrivalText(latestArrivalTime),
  };
}

/**
 * The docType after the spread replaces the raw code that personOf has copied, so these two must
 * stay in this order. The source still holds the original code.
 */
function ofTrain(order: TrainOrder): AuthOrderDetailInfo {
  return {
    nameTitle: '乘客',
    title: '乘客信息',
    persons: (order.passengers ?? []).map(passenger => ({
      ...personOf(passenger.passengerName, passenger),
      docType: kindOfRailDoc(passenger.docType),
      departmentName: passenger.belongedDeptName,
    })),
    bookingTime: bookingTimeOf(order),
    contactInfo: order.contactInfo,
  };
}

/**
 * The casts check nothing at run time, so the caller must pass the product type that belongs to
 * the order. Another type, such as "IntFlight", gives undefined.
 */
export function orderDetailInfo(order: ProductOrder, bizType: BizType): AuthOrderDetailInfo | undefined {
  if (bizType === 'Flight') return ofFlight(order as FlightOrderDetail);
  if (bizType === 'Hotel') return ofHotel(order as HotelOrder);
  return bizType === 'Train' ? ofTrain(order as TrainOrder) : undefined;
}
