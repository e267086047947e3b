import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';

/** The ways of buying train tickets that can be switched on for an organisation. */
export const ProductSwitchScene = {
  trainPurchaseBySelf: 'TrainPurchaseBySelf',
  trainPurchaseByAdmin: 'TrainPurchaseByAdmin',
} as const;

export interface ProductSwitch {
  scene: string;
  enabled: boolean;
}

@Injectable({ providedIn: 'root' })
export class ProductSwitchHttpService {
  readonly getAllProductSwitches = endpoint<ProductSwitch[]>('/front/v1/productSwitch/getAllProductSwitches');
}
