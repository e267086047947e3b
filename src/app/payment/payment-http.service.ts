import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import type { PaymentResultStatus, ProductType } from '@app/core/constants';
import { ApiHttpClient, type RequestExtras } from '@app/core/http/api-http-client';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type {
  BankCardInfo,
  CardInfoQuery,
  PaymentChannelGroup,
  PaymentResultQuery,
  PrePayAnswer,
  PrePayRequest,
  SmsPayRequest,
} from './records';

const path = '/front/v1/payment/';

@Injectable({ providedIn: 'root' })
export class PaymentHttpService {
  private readonly http = inject(ApiHttpClient);

  readonly prePay = endpoint<PrePayAnswer | null, PrePayRequest>(`${path}prePay`);
  /**
   * Returns the bank and the type of a card. If the user has already saved this card, the request fails with
   * the business error 8, and the error's message is the `cardId` of the saved card.
   */
  readonly queryCardInfo = endpoint<BankCardInfo, CardInfoQuery>(`${path}queryCardInfo`);
  readonly smsPay = endpoint<unknown, SmsPayRequest>(`${path}smsPay`);
  readonly getPaymentResult = endpoint<{ status: PaymentResultStatus }, PaymentResultQuery>(
    `${path}getPaymentResult`,
  );

  getPaymentChannels(
    bizType: ProductType,
    orderId: string,
    ...extras: RequestExtras
  ): Observable<PaymentChannelGroup[]> {
    const order = `bizType=${bizType}&orderId=${encodeURIComponent(orderId)}`;
    return this.http.post(`${path}getPaymentChannels?${order}`, undefined, ...extras);
  }

  // Not used by the app, but offered by the gateway:
  readonly cnpPay = endpoint(`${path}cnpPay`);
  readonly payOffline = endpoint(`${path}payOffline`);
  readonly sendPaymentSms = endpoint(`${path}sendPaymentSms`);
  readonly smsPayForH5 = endpoint(`${path}smsPayForH5`);
  readonly syncPaymentResult = endpoint(`${path}syncPaymentResult`);
  readonly getPaymentOrderForH5 = endpointWith(`${path}getPaymentOrderForH5?token=`);
  readonly prePayForH5 = endpointWith(`${path}prePayForH5?token=`);
  readonly prepayValidateApplyForH5 = endpointWith(`${path}prepayValidateApplyForH5?token=`);
  readonly queryCardInfoForH5 = endpointWith(`${path}queryCardInfoForH5?token=`);
  readonly queryPrepayValidateResultForH5 = endpointWith(`${path}queryPrepayValidateResultForH5?token=`);
}
