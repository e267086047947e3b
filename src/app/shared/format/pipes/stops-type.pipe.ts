/*
 * Shows "经停" if the list has stops, and "直飞" if it's empty or missing.
 */
import { Pipe, PipeTransform } from '@angular/core';

@Pipe({ name: 'stopsType' })
export class StopsTypePipe implements PipeTransform {
  transform(stops: readonly unknown[] | null | undefined): string {
    return stops?.length ? '经停' : '直飞';
  }
}
