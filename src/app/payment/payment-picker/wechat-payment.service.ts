import { Injectable, inject } from '@angular/core';
import {
  EMPTY,
  Observable,
  defer,
  firstValueFrom,
  fromEvent,
  map,
  merge,
  of,
  race,
  switchMap,
  timer,
} from 'rxjs';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { PaymentResultStatus } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { LoadingService } from '@app/core/feedback/loading.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { PlatformService } from '@app/core/navigation/platform.service';
import { StorageService } from '@app/core/session/storage.service';
import { WechatCodeService } from '@app/core/session/wechat-code.service';
import { PaySheetService } from '../pay-sheet.service';
import { PaymentHttpService } from '../payment-http.service';
import { PerhapsPaidOrders } from '../perhaps-paid-orders';
import { wechatPrePay } from '../pre-pay';
import type { PayingOrder, WechatPrePayRequest } from '../records';
import type { PayModalResult } from '../sheet-records';
import { WechatSDK } from '../wechat-sdk.service';

/** The JavaScript object `WeixinJSBridge`, which WeChat's own browser adds to every page. */
interface WechatBridge {
  invoke(call: 'getBrandWCPayRequest', params: object, done: (answer: { err_msg?: string }) => void): void;
}

/** WeChat may send this text before the user has typed the password. It says nothing about the payment. */
const passwordPending = 'pre_verify_jsapi:ok';

/** WeChat on computers refuses all payments on web pages. */
const isOnComputer = (): boolean => /WindowsWechat|MacWechat/.test(navigator.userAgent);

/**
 * Undefined outside WeChat, and in its edition for companies ("wxwork"): that one refuses the page from which
 * the payment needs the user's id.
 */
const bridge = (): WechatBridge | undefined =>
  /wxwork/i.test(navigator.userAgent)
    ? undefined
    : (globalThis as { WeixinJSBridge?: WechatBridge }).WeixinJSBridge;

/**
 * Emits when the app stops waiting for WeChat's response to a payment, since some versions of WeChat never
 * send one. That is 3 s after the user has returned from WeChat's payment window to our page, or after 5
 * minutes at the latest.
 */
const silence$: Observable<undefined> = merge(
  timer(5 * 60_000),
  defer(() => fromEvent(document, 'visibilitychange')).pipe(
    switchMap(() => (document.visibilityState === 'visible' ? timer(3000) : EMPTY)),
  ),
).pipe(map(() => undefined));

/** Pays an order with WeChat: with the WeChat app on a phone, or inside the WeChat browser. */
@Injectable() // provided by the sheet
export class WechatPaymentService {
  private readonly logger = getLogger('WechatPaymentService');
  private readonly sheet = inject(PaySheetService);
  private readonly http = inject(PaymentHttpService);
  private readonly wechat = inject(WechatSDK);
  private readonly storage = inject(StorageService);
  private readonly codes = inject(WechatCodeService);
  private readonly platform = inject(PlatformService);
  private readonly alert = inject(AlertService);
  private readonly info = inject(CommonInfoService);
  private readonly loading = inject(LoadingService);
  private readonly perhapsPaid = inject(PerhapsPaidOrders);

  /**
   * Pays the order. Returns undefined if nothing was paid: the sheet stays open, and the user may try again.
   */
  async payWithWechat(order: PayingOrder, merchantId: string): Promise<PayModalResult | undefined> {
    await this.loading.show({ message: '正在支付' });
    try {
      if (this.platform.isMobile) return await this.payByApp(order, merchantId);
      const page = bridge();
      if (page) return await this.payInBrowser(page, order, merchantId);
      this.showMessage('请在微信公众号中打开支付!');
      return undefined;
    } finally {
      await this.loading.dismiss();
    }
  }

  private async payByApp(order: PayingOrder, merchantId: string): Promise<PayModalResult | undefined> {
    try {
      const prepay = await this.prePay(wechatPrePay(order));
      if (!prepay) return await this.showNoPaymentData();
      const outcome = await firstValueFrom(this.wechat.pay(prepay, merchantId));
      const { success, message, transactionId } = outcome;
      if (!success && !transactionId) {
        if (this.sheet.isOpen) void this.alert.showMessageAlert(message);
        return undefined;
      }
      const reported = success ? PaymentResultStatus.POLLING : PaymentResultStatus.FAIL;
      const status = outcome.isUnanswered ? PaymentResultStatus.PAYING : reported;
      return { status, success, transactionId };
    } catch (error) {
      this.sheet.showBusinessError(error);
      return undefined;
    }
  }

  private async payInBrowser(
    page: WechatBridge,
    order: PayingOrder,
    merchantId: string,
  ): Promise<PayModalResult | undefined> {
    try {
      const openId = await this.storage.getWechatOpenId();
      const isIdRequired = this.platform.isInWechat && !this.codes.isIdUnavailable;
      if (!openId && isIdRequired) return await this.requestWechatUser(order);
      this.codes.isIdUnavailable = false;
      const prepay = await this.prePay(wechatPrePay(order, openId));
      if (!prepay) return await this.showNoPaymentData();
      const params = this.wechat.getWechatH5SignParams(prepay.prepayId ?? '', prepay.nonceStr ?? '');
      const paySign = await firstValueFrom(this.wechat.sign(params, merchantId));
      const answer$ = new Observable<string | undefined>(answer => {
        page.invoke('getBrandWCPayRequest', { ...params, paySign }, ({ err_msg }) => answer.next(err_msg));
      }).pipe(
        switchMap(text => (text === passwordPending ? timer(60_000).pipe(map(() => undefined)) : of(text))),
      );
      const answer = await firstValueFrom(race(answer$, silence$));
      await this.checkOpenId(openId, answer);
      if (answer) return await this.readAnswer(answer, order.orderId, prepay.transactionId);
      const { transactionId } = prepay;
      return { status: PaymentResultStatus.PAYING, success: true, transactionId };
    } catch (error) {
      BusinessErrorHandler.handleError(error, 'getTokenForH5', this.logger);
      return undefined;
    }
  }

  /**
   * Requests the user's id from WeChat, because the payment needs it. WeChat then loads the app again with a
   * code for the id, and the app opens the order again. The wait of 10 s keeps the pay sheet blocked until
   * then.
   */
  private async requestWechatUser({ bizType, orderId }: PayingOrder): Promise<undefined> {
    await this.codes.requestCode({ kind: 'pay', bizType, orderId });
    await new Promise(done => setTimeout(done, 10_000));
  }

  /**
   * Registers the payment with the gateway, before WeChat opens. Stores the transaction id, so that the
   * result page still finds the payment after a reload, and the pay sheet before another payment.
   */
  private async prePay(request: WechatPrePayRequest) {
    const answer = await firstValueFrom(this.http.prePay(request));
    if (answer) {
      this.storage.savePaymentTransactionId(answer.transactionId);
      this.perhapsPaid.saveTransactionId(request.orderId, answer.transactionId);
    }
    return answer;
  }

  /**
   * Removes the stored WeChat id after a payment that WeChat has probably refused because of it. The next payment
   * then requests the id again. If the id belongs to another WeChat account, WeChat reports an error, or a payment
   * that the user has cancelled.
   */
  private async checkOpenId(openId: string, answer = ''): Promise<void> {
    const isCancelled = answer.endsWith(':cancel');
    this.codes.cancelledPayments = isCancelled ? this.codes.cancelledPayments + 1 : 0;
    const isDoubtful = this.codes.cancelledPayments > 1 && openId !== this.codes.receivedId;
    const hasFailed = !!answer && !isCancelled && !answer.endsWith(':ok');
    if (isDoubtful || hasFailed) await this.storage.clearWechatOpenId();
  }

  private async readAnswer(
    answer: string,
    orderId: string,
    transactionId: string,
  ): Promise<PayModalResult | undefined> {
    if (answer.endsWith(':ok')) {
      // Store the payment now: the user may reload the page before the sheet has closed.
      this.perhapsPaid.add(orderId, true);
      if (this.sheet.isOpen) await this.showSuccess();
      return { status: PaymentResultStatus.SUCCESS, success: true, transactionId };
    }
    const isCancelled = answer.endsWith(':cancel');
    const failure = isOnComputer() ? '支付失败，请在手机微信中支付' : '支付失败';
    if (this.sheet.isOpen) this.showMessage(isCancelled ? '用户取消支付' : failure);
    return undefined;
  }

  /**
   * Shows 支付成功 until the next page opens. Waits for the alert to open, 2 s at most: if the alert opened after
   * the next page, it would cover that page.
   */
  private async showSuccess(): Promise<void> {
    const shown = this.alert.showMessageAlert('支付成功').catch(() => undefined);
    await Promise.race([shown, new Promise(done => setTimeout(done, 2000))]);
  }

  private async showNoPaymentData(): Promise<undefined> {
    const number = await firstValueFrom(this.info.getServiceNumber());
    this.showMessage(`数据异常,请稍候重试，或拨打客服电话 : ${escapeHtml(number)}`);
  }

  private showMessage(message: string): void {
    this.alert.show({ message, buttons: ['知道了'] });
  }
}
