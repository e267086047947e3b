import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { ApiHttpClient } from '@app/core/http/api-http-client';

/** Addresses at the car-hailing provider, already bound to the signed-in user. */
@Injectable({ providedIn: 'root' })
export class CarHttpService {
  private readonly http = inject(ApiHttpClient);

  getYueXingCarHomeUrl(): Observable<string> {
    return this.http.post('/front/v1/car/yuexing/home');
  }

  getYueXingCarOrderUrl(): Observable<string> {
    return this.http.post('/front/v1/car/yuexing/order');
  }
}
