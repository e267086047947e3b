import type { ValueOf } from '@app/core/constants/value-of';

export const FlightSearchType = { Booking: 'Booking', Change: 'Change' } as const;
export type FlightSearchType = ValueOf<typeof FlightSearchType>;

/** Whether the seats of an order are booked yet. */
export const FlightBookingStatus = { Success: 0, Booking: 1, Failed: 2, OrderStatusInvalid: 3 } as const;
export type FlightBookingStatus = ValueOf<typeof FlightBookingStatus>;

/** The result of the check whether a passenger is a civil servant. */
export const IdentityVerifyStatus = {
  Success: 'Success',
  Failure: 'Failure',
  WaitVerify: 'WaitVerify',
  None: 'None',
} as const;
export type IdentityVerifyStatus = ValueOf<typeof IdentityVerifyStatus>;

export const BookingProduct = { Flight: 'Flight', Train: 'Train' } as const;
export type BookingProduct = ValueOf<typeof BookingProduct>;
