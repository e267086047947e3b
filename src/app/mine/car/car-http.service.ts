import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';

/** Returns addresses of the car-hailing provider's pages, on which the user is already signed in. */
@Injectable({ providedIn: 'root' })
export class CarHttpService {
  readonly getYueXingCarHomeUrl = endpoint<string>('/front/v1/car/yuexing/home');
  readonly getYueXingCarOrderUrl = endpoint<string>('/front/v1/car/yuexing/order');
}
