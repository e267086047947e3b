import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';

/**
 * Ways to buy train tickets: through the user's own 12306 account ("BySelf") or through the travel agency
 * ("ByAdmin"). The gateway says which of them the organisation has switched on.
 */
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
