/*
 * Turns an aircraft code into a short label by looking up its record and joining the model with a
 * size mark.
 */
import { Pipe, inject } from '@angular/core';
import type { PipeTransform } from '@angular/core';
import { Observable, map } from 'rxjs';
import { PlaneTypeResourceService } from './plane-type-resource.service';
import type { PlaneTypeRecord } from './records';

const sizes: readonly [type: string, mark: string][] = [
  ['大型机', '(大)'],
  ['中型机', '(中)'],
  ['小型机', '(小)'],
  ['支线', '(支线)'],
];

/** Returns the aircraft model and its size, such as "A320(中)". */
export function planeTypeLabel(plane: PlaneTypeRecord): string {
  // "A320-200" and "E190/195" become "A320" and "E190".
  const model = (plane.name ?? '').split(/[-/]/)[0];
  return model + (sizes.find(([type]) => plane.type?.includes(type))?.[1] ?? '');
}

@Pipe({ name: 'planeType' })
export class PlaneTypePipe implements PipeTransform {
  private readonly planeTypeResourceService = inject(PlaneTypeResourceService);

  transform(code: string): Observable<string> {
    // The code itself is shown if the model is unknown or its label is empty.
    return this.planeTypeResourceService
      .getPlaneTypeByCodeAsync(code)
      .pipe(map(plane => (plane && planeTypeLabel(plane)) || code));
  }
}
