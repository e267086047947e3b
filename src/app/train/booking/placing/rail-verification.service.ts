import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { reportLoadFailure } from '@app/core/feedback/reload-offer';
import { ToastService } from '@app/core/feedback/toast.service';
import { AppError } from '@app/core/http/app-error';
import type { TrainBookingRequest } from '../../booking-records';
import { IdentityVerificationHttpService } from '../../rail-account/identity-verification-http.service';
import type { PassengerVerification } from '../../rail-account/rail-account-records';
import { Train12306AccountService } from '../../rail-account/train-12306-account.service';
import { TrainTurnManualService } from '../../rail-account/train-turn-manual.service';

export const orderingText = '正在下单...';
const failed = 'failed';

/** Error 999 of the gateway: the railways refuse the order, but customer service can buy the tickets. */
export const isForAgents = (error: unknown): error is AppError =>
  error instanceof AppError && error.code === 999;

const namesOf = (passengers: readonly PassengerVerification[]) =>
  passengers.map(({ passengerName }) => `“${passengerName}”`).join('、');

/**
 * Returns a message that names the passengers whom the railways couldn't verify, or "" if there are none.
 * Passengers who can still verify their phone number by sending a text message aren't among them.
 */
export function getCannotVerifyMsg(passengers: readonly PassengerVerification[]): string {
  const unknown = passengers.filter(({ status }) => status === failed);
  if (unknown.length) {
    return `${namesOf(unknown)}身份信息未经核验，需持有效证件原件到车站售票窗口办理核验`;
  }
  const unreachable = passengers.filter(({ mobileStatus, captcha }) => mobileStatus === failed && !captcha);
  return unreachable.length ? `${namesOf(unreachable)}手机号核验失败，请稍后重试` : '';
}

/**
 * Before an order is sent, the railways verify its passengers. This service runs that check and shows the
 * user what a passenger still has to do.
 */
@Injectable({ providedIn: 'root' })
export class RailVerificationService {
  private readonly verifications = inject(IdentityVerificationHttpService);
  private readonly accounts = inject(Train12306AccountService);
  private readonly agents = inject(TrainTurnManualService);
  private readonly windows = inject(PopWindowService);
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);

  /**
   * Returns the order request if it can be sent. If the user has agreed that customer service buys the
   * tickets, the returned request says so. Returns undefined if the user has to do something first, or has
   * left the page.
   */
  async verifyPassengers(
    request: TrainBookingRequest,
    isPageActive: () => boolean,
  ): Promise<TrainBookingRequest | undefined> {
    // No check needed: customer service verifies the passengers when it buys the tickets.
    if (request.turnToManualBooking) return request;
    try {
      return await (request.placeBySelf
        ? this.verifyWithRailAccount(request, isPageActive)
        : this.verifyWithoutRailAccount(request, isPageActive));
    } catch (error) {
      if (isForAgents(error)) return isPageActive() ? this.askToUseAgents(request, error.message) : undefined;
      throw error;
    }
  }

  /**
   * Asks the user whether customer service should buy the tickets. Returns the changed order request, or
   * undefined if the user declines.
   */
  async askToUseAgents(
    request: TrainBookingRequest,
    reason: string,
  ): Promise<TrainBookingRequest | undefined> {
    const answer = await firstValueFrom(this.agents.showModal(reason), { defaultValue: undefined });
    return answer?.turnToManualBooking ? { ...request, turnToManualBooking: true } : undefined;
  }

  private async verifyWithoutRailAccount(
    request: TrainBookingRequest,
    isPageActive: () => boolean,
  ): Promise<TrainBookingRequest | undefined> {
    const { passengers } = request;
    const answer = await firstValueFrom(
      this.loading.cover(orderingText, this.verifications.verifyIdentityAndMobile({ passengers })),
    );
    if (!isPageActive()) return undefined;
    const checked = answer?.passengers ?? [];
    const refusal = getCannotVerifyMsg(checked);
    if (refusal) return this.askToUseAgents(request, refusal);
    const unverifiedPassengers = checked.filter(({ mobileStatus }) => mobileStatus === failed);
    if (!unverifiedPassengers.length) return request;
    const { TrainUnverifiedComponent } = await reportLoadFailure(
      import('../../rail-account/unverified/train-unverified.component'),
    );
    return (await this.open(TrainUnverifiedComponent, { unverifiedPassengers, passengers }))
      ? request
      : undefined;
  }

  private async verifyWithRailAccount(
    request: TrainBookingRequest,
    isPageActive: () => boolean,
  ): Promise<TrainBookingRequest | undefined> {
    const { loginUsername, passengers } = request;
    const answer = await firstValueFrom(
      this.loading.cover(
        orderingText,
        this.accounts.placeOrderBeforeVerifyInSelfBuy({ loginUsername, passengers }),
      ),
    );
    if (!isPageActive()) return undefined;
    const { success, verifyFaildType, verifyFaildMsg, mobileUnverified, numberOfTravelersNeedDeleted } =
      answer;
    if (success) return request;
    switch (verifyFaildType) {
      case 'LIMIT': {
        const { TrainAccountTravelerManageModalComponent } = await reportLoadFailure(
          import('../../rail-account/traveler-manage/train-account-traveler-manage-modal.component'),
        );
        await this.open(TrainAccountTravelerManageModalComponent, {
          identity: loginUsername,
          numberOfTravelersNeedDeleted,
        });
        return undefined;
      }
      case 'ERROR':
        return this.askToUseAgents(request, verifyFaildMsg || '核验失败');
      case 'UNVERIFIED': {
        const { TrainUnverifiedBySelfComponent } = await reportLoadFailure(
          import('../../rail-account/unverified/train-unverified-by-self.component'),
        );
        const isSent = await this.open(TrainUnverifiedBySelfComponent, {
          unverifiedPassengers: mobileUnverified,
        });
        return isSent ? this.verifyWithRailAccount(request, isPageActive) : undefined;
      }
      default:
        void this.toast.showToast('核验失败');
        return undefined;
    }
  }

  private async open(component: new () => object, options: object): Promise<boolean> {
    const { data } = await this.windows.show<{ verified?: boolean }>({
      component,
      componentProps: { options },
    });
    return !!data?.verified;
  }
}
