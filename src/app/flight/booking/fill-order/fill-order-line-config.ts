import { Injectable, type Type, inject } from '@angular/core';
import { Validators } from '@angular/forms';
import { RouterService } from '@app/core/navigation/router.service';
import { FlightLineConfig } from '../../shared/flight-line-config';
import type { FlightBookingRequest } from '../../shared/booking-records';
import type { FlightSearchDataService } from '../../shared/flight-search-data.service';
import { staffWorkingFields } from './booking-request';

/** What differs between corporate and government booking forms, and where their flights come from. */
@Injectable()
export abstract class FillOrderLineConfig {
  private readonly router = inject(RouterService);
  private readonly line = inject(FlightLineConfig);
  /** The last part of the flight list's address. */
  protected abstract readonly listPath: string;
  abstract readonly searches: FlightSearchDataService;

  /** The cards about the passengers: who flies, and what else this kind of booking shows. */
  abstract readonly people: readonly Type<unknown>[];
  /**
   * Whether business bookings follow the travel approval on the gateway also when DingTalk has opened the
   * app.
   */
  readonly bindsDingTalk: boolean = false;
  /** Whether the user gets a voucher by post unless they decline it. */
  readonly offersVoucher: boolean = false;
  /** Whether the fee list shows printed fares, with the government discount in a row of its own. */
  readonly isGpDiscountShown: boolean = false;
  /** Checks the contact's email address. */
  readonly emailRule = Validators.email;
  /** Passenger fields that only the screens use: the order request leaves them out. */
  readonly workingFields: ReadonlySet<string> = staffWorkingFields;

  /** Adds the fields that only corporate or only government orders have. */
  requestOf(request: FlightBookingRequest): FlightBookingRequest {
    return request;
  }

  /** False if an order page has opened this booking form: there is no flight list to go back to. */
  get hasList(): boolean {
    return this.router.getCurrentUrl().includes(this.listPath);
  }

  /** Opens the search form if there is no flight list. */
  async backToList(): Promise<void> {
    if (this.hasList) await this.router.backToPath(this.listPath);
    else await this.router.navigateRoot(this.line.flightHome);
  }

  async searchAgain(): Promise<void> {
    await this.backToList();
    this.searches.research();
  }
}
