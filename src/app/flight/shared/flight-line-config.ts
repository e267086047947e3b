import type { Provider } from '@angular/core';
import {
  GpSkFlightOperationKey,
  GpSkFlightSearchKey,
  IntFlightPageKeys,
  TmcFlightOperationKey,
  TmcFlightSearchKey,
  gpSkPayOrderKey,
  tmcPayOrderKey,
} from '@app/core/constants/storage-keys';

type KeysOf<Keys> = { readonly [Name in keyof Keys]: string };

/** Where the corporate and the government line part: page-data keys and addresses. Each route tree provides its own. */
export abstract class FlightLineConfig {
  /** The home tab. */
  abstract readonly home: string;
  /** The search form. */
  abstract readonly flightHome: string;
  /** Under which name the search form logs. */
  abstract readonly searchLogger: string;
  /** The order centre. */
  abstract readonly orderRoot: string;
  abstract readonly searchKeys: KeysOf<typeof TmcFlightSearchKey>;
  /** Holds the record with which the outbound list starts. */
  abstract readonly outboundListKey: string;
  abstract readonly operationKeys: KeysOf<typeof TmcFlightOperationKey>;
  /** Holds the order that the pay page opens. */
  abstract readonly payKey: string;

  orderUrl(id: string): string {
    return `${this.orderRoot}/flight-detail/${id}`;
  }
}

export class TmcFlightLineConfig extends FlightLineConfig {
  readonly home = '/tabs/tmc';
  readonly flightHome = '/tabs/tmc/flight';
  readonly searchLogger = 'FlightHomePage';
  readonly orderRoot = '/tabs/tmc/orders';
  readonly searchKeys = TmcFlightSearchKey;
  // Shared with the international line, whose lists start from the same form.
  readonly outboundListKey = IntFlightPageKeys.list(0);
  readonly operationKeys = TmcFlightOperationKey;
  readonly payKey = tmcPayOrderKey;
}

export class GovFlightLineConfig extends FlightLineConfig {
  readonly home = '/tabs/gp-sk';
  readonly flightHome = '/tabs/gp-sk/flight';
  readonly searchLogger = 'FlightPage';
  readonly orderRoot = '/tabs/gp-sk/orders';
  readonly searchKeys = GpSkFlightSearchKey;
  readonly outboundListKey = GpSkFlightSearchKey.list;
  readonly operationKeys = GpSkFlightOperationKey;
  readonly payKey = gpSkPayOrderKey;
}

export const tmcFlightLineConfig: Provider = { provide: FlightLineConfig, useClass: TmcFlightLineConfig };
export const govFlightLineConfig: Provider = { provide: FlightLineConfig, useClass: GovFlightLineConfig };
