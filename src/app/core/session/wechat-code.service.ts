import { Injectable, inject } from '@angular/core';
import { CompanyService } from '../common/company.service';
import { environment } from '../config/environment';
import type { ProductType } from '../constants';
import { StorageKeys } from '../constants/storage-keys';
import { StorageService } from './storage.service';
import { WechatAppId } from './wechat-app-id';

/** What a code is for. The app starts anew with it, so this is kept on the device. */
export type WechatErrand =
  | { kind: 'bind' }
  /** The order waits for its payment. */
  | { kind: 'pay'; bizType: ProductType; orderId: string };

/**
 * Asks WeChat who holds the phone. A code that came with a link may be its sender's: only the answer to a question of
 * ours counts, and once.
 */
@Injectable({ providedIn: 'root' })
export class WechatCodeService {
  private readonly storage = inject(StorageService);
  private readonly company = inject(CompanyService);

  /** WeChat opens the app anew with the code, at the page that takes it. */
  async ask(errand: WechatErrand): Promise<void> {
    // WeChat takes letters and digits only.
    const state = crypto.randomUUID().replaceAll('-', '');
    await this.storage.saveValue(StorageKeys.wechatState, { state, errand });
    const { origin, pathname } = location;
    const { company } = this.company;
    const edition = company ? `?${new URLSearchParams({ company })}` : '';
    // WeChat wants them in this order.
    const request = new URLSearchParams({
      appid: WechatAppId,
      redirect_uri: `${origin}${pathname}${edition}#/auth/wechat`,
      response_type: 'code',
      scope: 'snsapi_base',
      state,
    });
    location.replace(`${environment.wechatCodeUrl}?${request}#wechat_redirect`);
  }

  /** What the app has asked for; nothing for a code that it has not. */
  async answered(state: string | null): Promise<WechatErrand | undefined> {
    const asked = await this.storage.getValue<{ state: string; errand: WechatErrand }>(
      StorageKeys.wechatState,
    );
    if (!state || asked?.state !== state) return undefined;
    await this.storage.remove(StorageKeys.wechatState);
    return asked.errand;
  }
}
