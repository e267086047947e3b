import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { PaymentResultStatus, wechatOpenidCacheKey } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { BusinessErrorUtils } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { PlatformService } from '@app/core/navigation/platform.service';
import { StorageService } from '@app/core/session/storage.service';
import { PaySheetService } from '../pay-sheet.service';
import { PaymentHttpService } from '../payment-http.service';
import { wechatPrePay } from '../pre-pay';
import type { PayingOrder, WechatPrePayRequest } from '../records';
import type { PayModalResult } from '../sheet-records';
import { WechatSDK } from '../wechat-sdk.service';

/** What the browser of WeChat offers to a page. */
interface WechatBridge {
  invoke(call: 'getBrandWCPayRequest', params: object, done: (answer: { err_msg: string }) => void): void;
}
const bridge = (): WechatBridge | undefined =>
  (globalThis as { WeixinJSBridge?: WechatBridge }).WeixinJSBridge;

/** Pays an order with WeChat: by its app beside ours, or inside its browser. */
@Injectable() // provided by the sheet
export class WechatPaymentService {
  private readonly logger = getLogger('PaymentPickerComponent');
  private readonly sheet = inject(PaySheetService);
  private readonly http = inject(PaymentHttpService);
  private readonly wechat = inject(WechatSDK);
  private readonly storage = inject(StorageService);
  private readonly platform = inject(PlatformService);
  private readonly alert = inject(AlertService);
  private readonly loading = inject(LoadingService);

  /** Answers nothing when the user may try again. */
  async pay(order: PayingOrder, merchantId: string): Promise<PayModalResult | undefined> {
    await this.loading.show({ message: '正在支付' });
    try {
      if (this.platform.isMobile) return await this.payByApp(order, merchantId);
      const page = bridge();
      if (page) return await this.payInBrowser(page, order, merchantId);
      this.alert.show({ message: '请在微信公众号中打开支付!' });
      return undefined;
    } finally {
      await this.loading.dismiss();
    }
  }

  private async payByApp(order: PayingOrder, merchantId: string): Promise<PayModalResult | undefined> {
    try {
      const prepay = await this.prePay(wechatPrePay(order));
      if (!prepay) return this.tellNoData();
      const { success, transactionId } = await firstValueFrom(this.wechat.pay(prepay, merchantId));
      const status = success ? PaymentResultStatus.POLLING : PaymentResultStatus.FAIL;
      return { status, success, transactionId };
    } catch (error) {
      this.sheet.tell(error);
      return undefined;
    }
  }

  private async payInBrowser(
    page: WechatBridge,
    order: PayingOrder,
    merchantId: string,
  ): Promise<PayModalResult | undefined> {
    try {
      const openId = (await this.storage.getValue<string>(wechatOpenidCacheKey)) ?? '';
      const prepay = await this.prePay(wechatPrePay(order, openId));
      if (!prepay) return this.tellNoData();
      const params = this.wechat.getWechatH5SignParams(prepay.prepayId ?? '', prepay.nonceStr ?? '');
      const paySign = await firstValueFrom(this.wechat.sign(params, merchantId));
      const { err_msg } = await new Promise<{ err_msg: string }>(done =>
        page.invoke('getBrandWCPayRequest', { ...params, paySign }, done),
      );
      return this.readAnswer(err_msg, prepay.transactionId);
    } catch (error) {
      BusinessErrorUtils.handleError(error, 'getTokenForH5', this.logger);
      return undefined;
    }
  }

  /** A result page that is opened anew finds the payment by the stored transaction. */
  private async prePay(request: WechatPrePayRequest) {
    const answer = await firstValueFrom(this.http.prePay(request));
    if (answer) this.storage.savePaymentTransactionId(answer.transactionId);
    return answer;
  }

  private readAnswer(answer: string, transactionId: string): PayModalResult | undefined {
    if (answer.endsWith(':ok')) {
      this.alert.show({ message: '支付成功' });
      return { status: PaymentResultStatus.SUCCESS, success: true, transactionId };
    }
    this.alert.show({ message: answer.endsWith(':cancel') ? '用户取消支付' : '支付失败' });
    return undefined;
  }

  private tellNoData(): undefined {
    this.alert.show({ message: '数据异常,请稍候重试，或拨打客服电话 : ' });
  }
}
