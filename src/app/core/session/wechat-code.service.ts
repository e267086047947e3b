import { Injectable, inject } from '@angular/core';
import { CompanyService } from '../common/company.service';
import { environment } from '../config/environment';
import type { ProductType } from '../constants';
import { StorageKeys } from '../constants/storage-keys';
import { StorageService } from './storage.service';
import { WechatAppId } from './wechat-app-id';

/**
 * Why the app requests a code from WeChat. The device stores this purpose, because the app closes for the
 * request. WeChat then opens the app again with the code.
 */
export type WechatCodePurpose =
  | { kind: 'bind' }
  /** When WeChat has returned the code, the user continues to pay this order. */
  | { kind: 'pay'; bizType: ProductType; orderId: string };

/**
 * Requests a code that identifies the WeChat user. WeChat opens the app again with the code in the URL. A
 * link from a stranger could contain the stranger's code. So the app accepts a code only after its own
 * request, and only once.
 */
@Injectable({ providedIn: 'root' })
export class WechatCodeService {
  private readonly storage = inject(StorageService);
  private readonly company = inject(CompanyService);

  /**
   * True after WeChat's code has brought no id of the user (`openId`). The next payment is then sent without the
   * id. Otherwise, the app would request codes again and again, and the user could never pay.
   */
  isIdUnavailable = false;

  /** The user's id that WeChat has sent since the app's start. So it belongs to the WeChat account in use. */
  receivedId?: string;

  /** How many payments WeChat has reported as cancelled since the last one with another result. */
  cancelledPayments = 0;

  /**
   * Leaves the app to request the code that identifies the WeChat user. WeChat then opens the app's page
   * `/auth/wechat` with this code. Without a purpose, the code signs the user in.
   */
  async requestCode(purpose?: WechatCodePurpose): Promise<void> {
    // WeChat accepts only letters and digits in `state`.
    const state = crypto.randomUUID().replaceAll('-', '');
    await this.storage.saveValue(StorageKeys.wechatState, { state, purpose });
    const { origin, pathname } = location;
    const { company } = this.company;
    const edition = company ? `?${new URLSearchParams({ company })}` : '';
    // WeChat requires the parameters in this order.
    const request = new URLSearchParams({
      appid: WechatAppId,
      redirect_uri: `${origin}${pathname}${edition}#/auth/wechat`,
      response_type: 'code',
      scope: 'snsapi_base',
      state,
    });
    location.replace(`${environment.wechatCodeUrl}?${request}#wechat_redirect`);
  }

  /**
   * Returns why the app has requested a code from WeChat. Undefined if it hasn't, or if the code is for the
   * sign-in.
   */
  async takePurpose(state: string | null): Promise<WechatCodePurpose | undefined> {
    const storedRequest = await this.storage.getValue<{ state: string; purpose?: WechatCodePurpose }>(
      StorageKeys.wechatState,
    );
    if (!state || storedRequest?.state !== state) return undefined;
    await this.storage.remove(StorageKeys.wechatState);
    return storedRequest.purpose;
  }
}
