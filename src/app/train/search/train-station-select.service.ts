import { Injectable } from '@angular/core';
import { type Observable, Subject } from 'rxjs';
import type { TrainStationChoice } from '../search-records';

/** Passes the chosen station from the station page to the search form. */
@Injectable({ providedIn: 'root' })
export class TrainStationSelectService {
  private readonly chosen = new Subject<TrainStationChoice>();
  /** True if the user is choosing the departure station, false for the arrival. */
  isDeparture = true;

  getSelectedStation(): Observable<TrainStationChoice> {
    return this.chosen.asObservable();
  }

  updateSelectedStation(station: TrainStationChoice): void {
    this.chosen.next(station);
  }
}
