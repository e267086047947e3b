/** Query parameters of the page with the stops. */
export interface TrainStopQuery {
  trainNo: string;
  /** Codes of the stations where the traveller boards and leaves the train. */
  fromStation?: string;
  toStation?: string;
}

export interface TrainStop {
  station: string;
  stationCode: string;
  arrivalTime: string;
  departureTime: string;
  /** In minutes, or "----" at the first and the last station. */
  stayTimeSpan: number | string;
}
