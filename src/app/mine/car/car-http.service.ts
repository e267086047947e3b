import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';

/** Addresses at the car-hailing provider, already bound to the signed-in user. */
@Injectable({ providedIn: 'root' })
export class CarHttpService {
  readonly getYueXingCarHomeUrl = endpoint<string>('/front/v1/car/yuexing/home');
  readonly getYueXingCarOrderUrl = endpoint<string>('/front/v1/car/yuexing/order');
}
