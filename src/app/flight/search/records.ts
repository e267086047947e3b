/** Domestic flights as the search answers them; fields that are not listed pass through untouched. */

export interface FlightPlace {
  airportCode: string;
  airportName: string;
  /** "YYYY-MM-DD HH:mm" */
  dateTime: string;
}

export interface BunkPrice {
  /** The price that is paid. */
  factBunkPrice: number;
  points?: number;
  /** A number of tenths, or a text of its own. */
  discount?: number | string;
  /** Goes back to the gateway with questions about the fare. */
  extraInfo?: unknown;
}

export interface BunkPolicy {
  returnPolicy?: string;
  changePolicy?: string;
  changeAllowed?: string;
  freeBaggageDesc?: string;
}

export interface BunkInfo {
  bunkCode: string;
  /** A key of `BunkNames`. */
  bunkType: string;
  bunkTag?: string;
  adultPrice?: BunkPrice;
  bunkPolicy?: BunkPolicy;
}

export interface FlightInfo {
  airline: string;
  airlineName: string;
  planeType?: string;
  departure: FlightPlace;
  arrival: FlightPlace;
  bunks?: BunkInfo[];
}
