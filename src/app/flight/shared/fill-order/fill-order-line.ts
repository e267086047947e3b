import { Injectable, inject } from '@angular/core';
import { RouterService } from '@app/core/navigation/router.service';
import { FlightLine } from '../flight-line';
import type { FlightSearchDataService } from '../flight-search-data.service';

/** Where the flights of a fill order come from, and where the user goes when they are lost. */
@Injectable()
export abstract class FillOrderLine {
  private readonly router = inject(RouterService);
  private readonly line = inject(FlightLine);
  /** The end of the address of the flight list. */
  protected abstract readonly listPath: string;
  protected abstract readonly searches: FlightSearchDataService;

  /** A fill order that an order has opened has no list below it. */
  async backToList(): Promise<void> {
    if (this.router.getCurrentUrl().includes(this.listPath)) await this.router.backToPath(this.listPath);
    else await this.router.navigateRoot(this.line.flightHome);
  }

  async searchAgain(): Promise<void> {
    await this.backToList();
    this.searches.research();
  }
}
