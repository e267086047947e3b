/** What the stop list is opened with, as query parameters. */
export interface TrainStopQuery {
  trainNo: string;
  /** The codes of the stations where the traveller gets on and off. */
  fromStation?: string;
  toStation?: string;
}

export interface TrainStop {
  station: string;
  stationCode: string;
  arrivalTime: string;
  departureTime: string;
  /** Minutes, or "----" where the train does not stay. */
  stayTimeSpan: number | string;
}
