/*
 * Builds the address of an airline's icon from the first two characters: "CA1234" leads to CA.png.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { environment } from '@app/core/config/environment';

@Pipe({ name: 'airlineImg' })
export class AirlineImgPipe implements PipeTransform {
  transform(code: string | null | undefined): string {
    return `${environment.fileHost}/assets/airline/32/${(code ?? '').slice(0, 2)}.png`;
  }
}
