import { Pipe, PipeTransform } from '@angular/core';
import { stayDurationText, PricedFlight } from '../flight/flight-routes';

@Pipe({ name: 'stayDuration' })
export class StayDurationPipe implements PipeTransform {
  transform(flight: PricedFlight | null | undefined): string {
    return stayDurationText(flight);
  }
}
