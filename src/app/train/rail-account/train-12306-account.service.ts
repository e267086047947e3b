import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, map, of } from 'rxjs';
import type { RequestOptions } from '@app/core/http/api-http-client';
import type { AppError } from '@app/core/http/app-error';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { IdentityVerificationInSelfBuyHttpService } from './identity-verification-in-self-buy-http.service';
import type {
  SelfBuyPassenger,
  SelfBuyVerifyAnswer,
  SelfBuyVerifyRequest,
  SelfBuyVerifyResult,
  TrainAccount,
  TrainAccountList,
  TrainAccountTraveler,
  TravelerDeletion,
  TravelerDeletionOutcome,
  TravelerQuery,
} from './rail-account-records';
import { TrainAccount12306HttpService } from './train-account-12306-http.service';
import { TravelerOperationHttpService } from './traveler-operation-http.service';

/** Loads and changes the user's 12306 accounts and the travellers stored in them. Nothing is cached. */
@Injectable({ providedIn: 'root' })
export class Train12306AccountService {
  private readonly accountHttp = inject(TrainAccount12306HttpService);
  private readonly travelerHttp = inject(TravelerOperationHttpService);
  private readonly selfBuyHttp = inject(IdentityVerificationInSelfBuyHttpService);

  /**
   * Emits the 12306 account that can buy tickets now; undefined if there is none or its login has expired.
   */
  getTrainCurrentAccountInfo(options?: RequestOptions): Observable<TrainAccount | undefined> {
    return this.getAccounts(options).pipe(
      map(({ accounts, lastLoginValid, lastLoginAccountId }) =>
        lastLoginValid && lastLoginAccountId
          ? accounts?.find(({ id }) => id === lastLoginAccountId)
          : undefined,
      ),
    );
  }

  getTrainAccountsAndCurrentAccount(): Observable<{
    accounts?: TrainAccount[];
    lastLoginAccount?: TrainAccount;
  }> {
    return this.getAccounts().pipe(
      map(({ accounts, lastLoginAccountId }) => ({
        accounts,
        lastLoginAccount: lastLoginAccountId
          ? accounts?.find(({ id }) => id === lastLoginAccountId)
          : undefined,
      })),
    );
  }

  /** Loads the linked accounts. The response may be null if the user has none. */
  private getAccounts(options?: RequestOptions): Observable<TrainAccountList> {
    return this.accountHttp
      .getAccounts(undefined, undefined, options)
      .pipe(map((answer: TrainAccountList | null) => answer ?? {}));
  }

  deleteTrainAccountById(request: { id: string }): Observable<unknown> {
    return this.accountHttp.deleteAccounts(request);
  }

  /**
   * Loads the travellers stored in a 12306 account, for the page on which the user deletes some of them.
   * Unverified travellers come first: they can't get tickets, so the user will rather delete them.
   */
  getTrainAccountTravelers(query: TravelerQuery): Observable<TrainAccountTraveler[]> {
    return this.travelerHttp.queryTraveler(query).pipe(
      map(({ travelers = [] }) => {
        const rows = travelers.map(traveler => ({ ...traveler, checked: false }));
        return [
          ...rows.filter(row => !row.identityVerifySuccess),
          ...rows.filter(row => row.identityVerifySuccess),
        ];
      }),
    );
  }

  /** Deletes a traveller from a 12306 account. Never throws: if the request fails, `success` is false. */
  deleteTraveler(traveler: TravelerDeletion): Observable<TravelerDeletionOutcome> {
    return this.travelerHttp.deleteTraveler(traveler, undefined, skipErrorPopup()).pipe(
      map(() => ({ success: true, message: `${traveler.passengerName}删除成功` })),
      catchError((error: AppError) =>
        of({ success: false, message: `${traveler.passengerName}删除失败：${error.message}` }),
      ),
    );
  }

  placeOrderBeforeVerifyInSelfBuy(request: SelfBuyVerifyRequest): Observable<SelfBuyVerifyResult> {
    return this.selfBuyHttp.verifyBeforeSelfBuy(request).pipe(map(answer => this.resultOf(answer)));
  }

  /**
   * Returns a message with one line for each passenger whom the 12306 account can't book. Passengers who only
   * have to send a text message first aren't among them: `checkedMobileUnverified` returns those.
   */
  checkCanBooking(passengers: readonly SelfBuyPassenger[]): string {
    return passengers
      .filter(
        ({ matchOperationSuccess, needSendCaptcha, captcha }) =>
          !matchOperationSuccess && !(needSendCaptcha && captcha),
      )
      .map(({ passengerName, docNo, message }) => `${passengerName}（${docNo}）：${message ?? ''}\n`)
      .join('；');
  }

  /**
   * Returns the passengers whose phone number 12306 hasn't verified. They must send a text message to 12306
   * before they can be booked.
   */
  checkedMobileUnverified(passengers: readonly SelfBuyPassenger[]): SelfBuyPassenger[] {
    return passengers.filter(
      ({ matchOperationSuccess, needSendCaptcha, captcha }) =>
        !matchOperationSuccess && needSendCaptcha && captcha,
    );
  }

  private resultOf(answer: SelfBuyVerifyAnswer): SelfBuyVerifyResult {
    const { success, numberOfTravelersNeedDeleted, deleteTravelerNeeded, passengers = [] } = answer;
    const result: SelfBuyVerifyResult = { success, numberOfTravelersNeedDeleted };
    if (success) return result;
    if (deleteTravelerNeeded) return { ...result, verifyFaildType: 'LIMIT' };
    const verifyFaildMsg = this.checkCanBooking(passengers);
    if (verifyFaildMsg) return { ...result, verifyFaildMsg, verifyFaildType: 'ERROR' };
    const mobileUnverified = this.checkedMobileUnverified(passengers);
    return mobileUnverified.length
      ? { ...result, verifyFaildMsg, mobileUnverified, verifyFaildType: 'UNVERIFIED' }
      : { ...result, verifyFaildMsg, mobileUnverified };
  }
}
