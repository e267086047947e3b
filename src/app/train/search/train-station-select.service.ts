import { Injectable } from '@angular/core';
import { type Observable, Subject } from 'rxjs';
import type { TrainStationChoice } from '../search-records';

/** Carries a station from its picker to the page that asked. */
@Injectable({ providedIn: 'root' })
export class TrainStationSelectService {
  private readonly chosen = new Subject<TrainStationChoice>();
  /** Which end the picker serves. */
  isDeparture = true;

  getSelectedStation(): Observable<TrainStationChoice> {
    return this.chosen.asObservable();
  }

  updateSelectedStation(station: TrainStationChoice): void {
    this.chosen.next(station);
  }
}
