import { Injectable, type Type, inject } from '@angular/core';
import { Validators } from '@angular/forms';
import { RouterService } from '@app/core/navigation/router.service';
import { FlightLineConfig } from '../../shared/flight-line-config';
import type { FlightBookingRequest } from '../../shared/booking-records';
import type { FlightSearchDataService } from '../../shared/flight-search-data.service';
import { staffWorkingFields } from './booking-request';

/** Where the fill orders of the lines part: what they show, and where the flights come from. */
@Injectable()
export abstract class FillOrderLineConfig {
  private readonly router = inject(RouterService);
  private readonly line = inject(FlightLineConfig);
  /** The end of the address of the flight list. */
  protected abstract readonly listPath: string;
  abstract readonly searches: FlightSearchDataService;

  /** Who flies, and what else the line has to say about them: a card each. */
  abstract readonly people: readonly Type<unknown>[];
  /** Bookings on business follow the application that the gateway knows of, also when DingTalk has opened the app. */
  readonly bindsDingTalk: boolean = false;
  /** The user gets a voucher by post unless they decline it. */
  readonly offersVoucher: boolean = false;
  /** The fees list printed fares, and the government's discount in a row of its own. */
  readonly isGpDiscountShown: boolean = false;
  /** For the contact. */
  readonly emailRule = Validators.email;
  /** What the records of the passengers hold for the screens alone. */
  readonly workingFields: ReadonlySet<string> = staffWorkingFields;

  /** The request with the fields that the line's orders have. */
  requestOf(request: FlightBookingRequest): FlightBookingRequest {
    return request;
  }

  /** A fill order that an order has opened has none below it. */
  get hasList(): boolean {
    return this.router.getCurrentUrl().includes(this.listPath);
  }

  /** Where there is no list, the search form opens. */
  async backToList(): Promise<void> {
    if (this.hasList) await this.router.backToPath(this.listPath);
    else await this.router.navigateRoot(this.line.flightHome);
  }

  async searchAgain(): Promise<void> {
    await this.backToList();
    this.searches.research();
  }
}
