import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type {
  TrainBookingRequest,
  TrainBookingResult,
  TrainChangeRequest,
  TrainRefundRequest,
} from './booking-records';

const path = '/front/v1/train/';

/**
 * Requests that place, change or refund train orders. `placeOrder` and `applyChange` return only a temporary
 * id. With it, `queryBookingResult` asks whether the railways have found seats.
 */
@Injectable({ providedIn: 'root' })
export class TrainOrderHttpService {
  readonly applyChange = endpoint<string, TrainChangeRequest>(path + 'applyChange');
  readonly applyReturn = endpoint<unknown, TrainRefundRequest>(path + 'applyReturn');
  readonly applyReturnForTurnToManualBooking = endpoint<unknown, TrainRefundRequest>(
    path + 'applyReturnForTurnToManualBooking',
  );
  /** Cancels an order. The response is a message for the user. */
  readonly cancelOrder = endpointWith<string | null>(path + 'cancelOrder?orderId=');
  readonly confirmChange = endpointWith(path + 'confirmChange?orderId=');
  readonly placeOrder = endpoint<string, TrainBookingRequest>(path + 'placeOrder');
  readonly queryBookingResult = endpointWith<TrainBookingResult>(path + 'queryBookingResult?tempOrderId=');

  // Unused here: the app sends some of these requests through other services.
  readonly preBill = endpointWith(path + 'preBill?orderId=');
  readonly prePay = endpoint(path + 'prePay');
  readonly verifyChangePassengers = endpoint(path + 'verifyChangePassengers');
}
