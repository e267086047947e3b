import { Injectable, inject } from '@angular/core';
import { emailPattern } from '@app/people/contact-fields/contact-form';
import { FillOrderVariant } from '../../booking/fill-order/fill-order-variant';
import type { FlightBookingRequest } from '../../shared/booking-records';
import { GpSkFlightSearchService } from '../../shared/flight-search-data.service';
import { GpFlightPassengerListComponent } from '../passengers/gp-flight-passenger-list.component';
import { GpSkFlightPassengerListComponent } from '../passengers/gp-sk-flight-passenger-list.component';
import { OverrunPanelComponent } from './overrun-panel.component';

/**
 * Settings of the booking form of government users for business trips, and for private trips that replace a
 * cancelled order.
 */
@Injectable()
export class GpFillOrderVariant extends FillOrderVariant {
  protected readonly listPath = 'flight/list';
  readonly searches = inject(GpSkFlightSearchService);
  readonly passengerSections = [GpFlightPassengerListComponent, OverrunPanelComponent];
  override readonly enforcesApprovalInDingTalk = true;
}

/** Settings of the booking form for private trips of government users. */
@Injectable()
export class GpSkFillOrderVariant extends FillOrderVariant {
  protected readonly listPath = 'flight/list';
  readonly searches = inject(GpSkFlightSearchService);
  readonly passengerSections = [GpSkFlightPassengerListComponent];
  override readonly preselectsVoucher = true;
  override readonly isGpDiscountShown = true;
  override readonly emailRule = emailPattern;
  override readonly unsentFields = new Set(['docs', 'errors']);

  /**
   * Removes policy data, the organisation's custom field and an empty delivery address from the order
   * request.
   */
  override requestOf(request: FlightBookingRequest): FlightBookingRequest {
    const { distribution, ...own } = request;
    delete own.customizeData;
    return {
      ...own,
      ...(distribution?.city && { distribution }),
      routes: own.routes.map(({ segments }) => ({
        segments: segments.map(({ bunkId, flightsId, flightId }) => ({ bunkId, flightsId, flightId })),
      })),
    };
  }
}
