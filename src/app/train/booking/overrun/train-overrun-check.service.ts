import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { LoadingService } from '@app/core/feedback/loading.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { isSameId } from '@app/core/navigation/same-id';
import { PolicyExecuteCheckHttpService } from '@app/policy/policy-execute-check-http.service';
import type { TrainCheckRequest, TrainTravellerPolicyCheck } from '@app/policy/records';
import type { TrainBookingRequest } from '../../booking-records';
import {
  type TrainOverrunReason,
  TrainOverrunReasonModalComponent,
} from './train-overrun-reason-modal.component';

const checkOf = ({ passengers, route, travelType }: TrainBookingRequest): TrainCheckRequest => ({
  passengers: passengers.map(({ passengerName = '', projectId, id }) => ({
    travellerName: passengerName,
    projectId,
    employeeId: id,
  })),
  route,
  travelType,
  wasManualOrder: false,
});

/** Checks a train booking against the travel policy. For each violation the user has to give a reason. */
@Injectable({ providedIn: 'root' })
export class TrainOverrunCheckService {
  private readonly http = inject(PolicyExecuteCheckHttpService);
  private readonly windows = inject(PopWindowService);
  private readonly alert = inject(AlertService);
  private readonly loading = inject(LoadingService);

  /**
   * Returns the order request with the user's reasons for violating the travel policy. Returns undefined if
   * the policy forbids the booking or the user cancels.
   */
  async collectReasons(
    request: TrainBookingRequest,
    wasGreenChannel: boolean,
    isPageActive: () => boolean,
  ): Promise<TrainBookingRequest | undefined> {
    if (request.travelType !== 'OnBusiness') return request;
    const result = await this.checkOverrun(checkOf(request), wasGreenChannel, isPageActive);
    if (result === true) return request;
    if (!result) return undefined;
    const passengers = request.passengers.map(passenger => {
      const reason = result.find(({ employeeId }) => isSameId(employeeId, passenger.referenceId));
      return reason ? { ...passenger, overrunReasonText: reason.overrunReasonText } : passenger;
    });
    return { ...request, passengers };
  }

  /**
   * Checks the booking against the travel policy. Returns true if it can go on as it is, the user's reasons
   * if travellers violate the policy, or false if it must stop: the policy forbids it, or the user has
   * cancelled.
   */
  async checkOverrun(
    request: TrainCheckRequest,
    wasGreenChannel: boolean,
    isPageActive: () => boolean,
  ): Promise<boolean | TrainOverrunReason[]> {
    const result = await firstValueFrom(
      this.loading.cover('正在下单...', this.http.batchCheckTrainTravellerPolicy(request)),
    );
    // Nothing has been ordered yet, so a user who has left the page needs no message.
    if (!isPageActive()) return false;
    const { canBooking, cannotBookingReason, checkResults } = result ?? {};
    // If the travel policy forbids a booking, the gateway sends a reason. If `canBooking` is false or missing
    // without a reason, the gateway just hasn't filled it in, and the user may book.
    if (!canBooking && cannotBookingReason) {
      await this.showRefusal(cannotBookingReason);
      return false;
    }
    return canBooking && checkResults?.some(({ overrun }) => overrun)
      ? this.showOverrunModal(result, wasGreenChannel)
      : true;
  }

  async showOverrunModal(
    result: TrainTravellerPolicyCheck,
    wasGreenChannel: boolean,
  ): Promise<false | TrainOverrunReason[]> {
    const { data } = await this.windows.show<false | TrainOverrunReason[]>(
      {
        component: TrainOverrunReasonModalComponent,
        componentProps: { result, wasGreenChannel },
        htmlAttributes: { 'aria-label': '填写超标原因' },
      },
      false,
    );
    return data || false;
  }

  private showRefusal(reasons: string): Promise<void> {
    const paragraphs = reasons.split('；').map(reason => `<p>${escapeHtml(reason)}</p>`);
    return this.alert.showAlertWithSingleButton({
      title: '温馨提示',
      message: paragraphs.join(''),
      cssClass: 'mvr-alert-start',
      okText: '知道了',
    });
  }
}
