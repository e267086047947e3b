/** Query parameters of the page that lists the stops of a train. */
export interface TrainStopQuery {
  trainNo: string;
  /** Codes of the stations where the traveller gets on and off. */
  fromStation?: string;
  toStation?: string;
}

export interface TrainStop {
  station: string;
  stationCode: string;
  arrivalTime: string;
  departureTime: string;
  /** How long the train stops here, in minutes. Missing or "----" at its first and last station. */
  stayTimeSpan?: number | string;
}
