/*
 * Declares the hotel search requests as fields that callers invoke like methods. The type
 * parameters fix the shape of each answer and, for the requests made with `endpoint`, of the
 * request.
 */
import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type {
  Hotel,
  HotelDetailQuery,
  HotelPricingRequest,
  HotelPricingResult,
  HotelSearchParams,
  HotelSearchResult,
} from './records';

/**
 * Ends in a slash because the action names are appended directly.
 */
const path = '/domestic-hotel-resource/front/v1/hotelSearch/';

@Injectable({ providedIn: 'root' })
export class FrontHotelSearchHttpService {
  readonly searchHotels = endpoint<HotelSearchResult, HotelSearchParams>(path + 'searchHotels', {
    emptyAnswer: { hotels: [] },
  });
  readonly searchHotelDetail = endpoint<Hotel, HotelDetailQuery>(path + 'searchHotelDetail');
  readonly hotelPricing = endpoint<HotelPricingResult, HotelPricingRequest>(path + 'hotelPricing');

  // Not used by the app, but offered by the gateway:
  readonly getHotelDetailById = endpointWith<Hotel>(path + 'getHotelDetailById?hotelDetailId=');
  /**
   * Answers with a boolean, not with a hotel.
   */
  readonly existsMovariHotelId = endpointWith<boolean>(path + 'existsMovariHotelId?movariHotelId=');
}
