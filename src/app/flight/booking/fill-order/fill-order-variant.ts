import { Injectable, type Type, inject } from '@angular/core';
import { Validators } from '@angular/forms';
import { RouterService } from '@app/core/navigation/router.service';
import { FlightUrlsAndKeys } from '../../shared/flight-urls-and-keys';
import type { FlightBookingRequest } from '../../shared/booking-records';
import type { FlightSearchDataService } from '../../shared/flight-search-data.service';
import { unsentPassengerFields } from './booking-request';

/**
 * The differences between corporate and government users in the booking form of flights, and the return from
 * there to the flight list.
 */
@Injectable()
export abstract class FillOrderVariant {
  private readonly router = inject(RouterService);
  private readonly urlsAndKeys = inject(FlightUrlsAndKeys);
  /** The last part of the flight list's URL. */
  protected abstract readonly listPath: string;
  abstract readonly searches: FlightSearchDataService;

  /** The components that show the passengers, and for some bookings also their policy violations. */
  abstract readonly passengerSections: readonly Type<unknown>[];
  /**
   * After a sign-in through DingTalk, the gateway may have a travel approval for the user. If this is true,
   * the user can book business trips only for the travellers in that approval. If it is false, the approval
   * is only preselected, and the user can remove it in the passenger editor.
   */
  readonly enforcesApprovalInDingTalk: boolean = false;
  /** Whether the voucher is preselected on private trips, too. On business trips it always is. */
  readonly preselectsVoucher: boolean = false;
  /**
   * Whether the fee list shows the fares printed on the tickets, and the government discount in a separate
   * row.
   */
  readonly isGpDiscountShown: boolean = false;
  /** Validates the email address of the contact. */
  readonly emailRule = Validators.email;
  /** Passenger fields that only the screens use: the order request leaves them out. */
  readonly unsentFields: ReadonlySet<string> = unsentPassengerFields;

  /** Changes the order request before it is sent. Only private trips of government users need this. */
  requestOf(request: FlightBookingRequest): FlightBookingRequest {
    return request;
  }

  /** False if an order page has opened this booking form: there is no flight list to go back to. */
  get hasList(): boolean {
    return this.router.getCurrentUrl().includes(this.listPath);
  }

  /** Returns to the flight list, or opens the search form if there is no flight list. */
  async backToList(): Promise<void> {
    if (this.hasList) await this.router.backToPath(this.listPath);
    else await this.router.navigateRoot(this.urlsAndKeys.flightHome);
  }

  async searchAgain(): Promise<void> {
    await this.backToList();
    this.searches.research();
  }
}
