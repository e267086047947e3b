/*
 * Finds the name of a passenger in an order by id.
 */
import { Pipe, PipeTransform } from '@angular/core';

interface OrderPassenger {
  readonly passengerId?: string | number;
  readonly passengerName?: string;
}

@Pipe({ name: 'passengerName' })
export class PassengerNamePipe implements PipeTransform {
  transform(
    id: string | number | null | undefined,
    order: { readonly passengers?: readonly OrderPassenger[] | null } | null | undefined,
  ): string {
    if (!id) return '';
    // The comparison is strict, so the id 7 doesn't match a passengerId of "7". The first match
    // wins.
    return order?.passengers?.find(passenger => passenger.passengerId === id)?.passengerName ?? '';
  }
}
