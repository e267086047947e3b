import { Pipe, PipeTransform } from '@angular/core';
import { totalDurationText, PricedFlight } from '../flight/flight-routes';

@Pipe({ name: 'totalDuration' })
export class TotalDurationPipe implements PipeTransform {
  transform(flight: PricedFlight | null | undefined): string {
    return totalDurationText(flight);
  }
}
