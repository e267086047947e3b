import { Injectable, inject } from '@angular/core';
import {
  type Observable,
  catchError,
  defer,
  delay,
  firstValueFrom,
  map,
  merge,
  of,
  race,
  switchMap,
  takeUntil,
  timeout,
  timer,
} from 'rxjs';
import { AppStatusService } from '@app/core/common/app-status.service';
import { WechatApp, type WechatAppPayRequest, wechatPayPackage } from '@app/core/device/wechat-app';
import { getLogger } from '@app/core/logging/logger';
import { WechatAppId, WechatMobileAppId } from '@app/core/session/wechat-app-id';
import { WechatJsSdkService } from '@app/core/wechat/wechat-js-sdk.service';
import type { PrePayAnswer } from './records';
import { WechatPaySignHttpService } from './wechat-pay-sign-http.service';

export interface WechatAppPaySignParams {
  partnerid: string;
  noncestr: string;
  appid: string;
  prepayid: string;
  package: string;
  timestamp: string;
}
export interface WechatJsapiPayParams {
  nonceStr: string;
  appId: string;
  signType: string;
  package: string;
  timeStamp: string;
}
export interface WechatPayOutcome {
  /** True if the user has paid, or if that is unknown (see `isUnanswered`). */
  success: boolean;
  /** True if WeChat returned no result: the user may have paid, or come back without paying. */
  isUnanswered?: true;
  message: string;
  /** Id of the payment. Undefined if WeChat isn't installed. */
  transactionId?: string;
}

const timeStamp = (): string => String(Math.ceil(Date.now() / 1000));
const handOverLimit = 30_000;
const answerAfterReturn = 3000;

/** Signs WeChat payments and opens the WeChat app for them. */
@Injectable({ providedIn: 'root' })
export class WechatSDK extends WechatJsSdkService {
  private readonly logger = getLogger('WechatSDK');
  private readonly signing = inject(WechatPaySignHttpService);
  private readonly wechatApp = inject(WechatApp);
  private readonly status = inject(AppStatusService);

  getWechatNativeSignParams(prepayId: string, nonceStr: string, merchantId: string): WechatAppPaySignParams {
    return {
      partnerid: merchantId,
      noncestr: nonceStr,
      appid: WechatMobileAppId,
      prepayid: prepayId,
      package: wechatPayPackage,
      timestamp: timeStamp(),
    };
  }

  getWechatPayParams(
    prepayId: string,
    nonceStr: string,
    merchantId: string,
  ): Omit<WechatAppPayRequest, 'sign' | 'timestamp'> {
    return { mch_id: merchantId, nonce: nonceStr, prepay_id: prepayId, appid: WechatMobileAppId };
  }

  getWechatH5SignParams(prepayId: string, nonceStr: string): WechatJsapiPayParams {
    return {
      nonceStr,
      appId: WechatAppId,
      signType: 'HmacSHA256',
      package: `prepay_id=${prepayId}`,
      timeStamp: timeStamp(),
    };
  }

  sign(params: WechatAppPaySignParams | WechatJsapiPayParams, merchantId: string): Observable<string> {
    return this.signing.wechatSign(merchantId, params);
  }

  sendPaymentRequest(request: WechatAppPayRequest): Promise<string> {
    return this.wechatApp.pay(request);
  }

  /** Pays with the WeChat app. Throws only if it could not be opened in time: then nothing was paid. */
  pay(prepay: PrePayAnswer, merchantId: string): Observable<WechatPayOutcome> {
    const { transactionId, prepayId = '', nonceStr = '' } = prepay;
    const refused = (message: string): WechatPayOutcome => ({ success: false, message, transactionId });
    const prepared = defer(async (): Promise<WechatAppPayRequest | WechatPayOutcome> => {
      if (!(await this.isInstalled())) return { success: false, message: '请先安装微信' };
      const params = this.getWechatNativeSignParams(prepayId, nonceStr, merchantId);
      try {
        const sign = await firstValueFrom(this.sign(params, merchantId));
        const request = this.getWechatPayParams(prepayId, nonceStr, merchantId);
        return { ...request, sign, timestamp: params.timestamp };
      } catch (error) {
        this.logger.warn('pay sign', error);
        return refused('支付失败，请重试');
      }
    });
    return prepared.pipe(
      timeout(handOverLimit),
      switchMap(step => ('success' in step ? of(step) : this.openWechatApp(step, refused, transactionId))),
    );
  }

  /**
   * Opens the WeChat app and emits the result of the payment. If WeChat has returned none 3 s after the user
   * came back to our app, emits a result with `isUnanswered`.
   */
  private openWechatApp(
    request: WechatAppPayRequest,
    refused: (message: string) => WechatPayOutcome,
    transactionId: string,
  ): Observable<WechatPayOutcome> {
    const answer = defer(() => this.sendPaymentRequest(request)).pipe(
      map(message => ({ success: message === 'OK', message, transactionId })),
      catchError((error: unknown) => {
        this.logger.warn('pay error', error);
        return of(refused(''));
      }),
    );
    const silence = merge(
      this.status.onResume().pipe(delay(answerAfterReturn)),
      // If our app is still in front after 30 s, WeChat probably didn't open: stop waiting. `isUnanswered`
      // marks the result as unknown, in spite of `success: true`.
      timer(handOverLimit).pipe(takeUntil(this.status.onPause())),
    ).pipe(map(() => ({ success: true, isUnanswered: true as const, message: '', transactionId })));
    return race(answer, silence);
  }
}
