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

/** The URLs and storage keys of all flight pages, which differ between corporate and government users. */
export abstract class FlightUrlsAndKeys {
  /** The address of the home tab. */
  abstract readonly home: string;
  /** The address of the search form. */
  abstract readonly flightHome: string;
  /** The logger name of the search form. */
  abstract readonly searchLogger: string;
  /** The address of the order list. */
  abstract readonly orderRoot: string;
  abstract readonly searchKeys: KeysOf<typeof TmcFlightSearchKey>;
  /** The storage key of the search that the list of outbound flights reads when it opens. */
  abstract readonly outboundListKey: string;
  abstract readonly operationKeys: KeysOf<typeof TmcFlightOperationKey>;
  /** The storage key under which the pay page finds the id of its order. */
  abstract readonly payKey: string;

  orderUrl(id: string): string {
    return `${this.orderRoot}/flight-detail/${id}`;
  }
}

export class TmcFlightUrlsAndKeys extends FlightUrlsAndKeys {
  readonly home = '/tabs/tmc';
  readonly flightHome = '/tabs/tmc/flight';
  readonly searchLogger = 'FlightHomePage';
  readonly orderRoot = '/tabs/tmc/orders';
  readonly searchKeys = TmcFlightSearchKey;
  // Corporate users search domestic and international flights in the same form. It stores both searches under
  // one key, so the list of domestic flights uses the key of the international list, too.
  readonly outboundListKey = IntFlightPageKeys.list(0);
  readonly operationKeys = TmcFlightOperationKey;
  readonly payKey = tmcPayOrderKey;
}

class GovFlightUrlsAndKeys extends FlightUrlsAndKeys {
  readonly home = '/tabs/gp-sk';
  readonly flightHome = '/tabs/gp-sk/flight';
  readonly searchLogger = 'FlightPage';
  readonly orderRoot = '/tabs/gp-sk/orders';
  readonly searchKeys = GpSkFlightSearchKey;
  readonly outboundListKey = GpSkFlightSearchKey.list;
  readonly operationKeys = GpSkFlightOperationKey;
  readonly payKey = gpSkPayOrderKey;
}

export const tmcFlightUrlsAndKeys: Provider = { provide: FlightUrlsAndKeys, useClass: TmcFlightUrlsAndKeys };
export const govFlightUrlsAndKeys: Provider = { provide: FlightUrlsAndKeys, useClass: GovFlightUrlsAndKeys };
