import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { TelService } from '@app/core/common/tel.service';
import { FlightOrderDataKeys } from '@app/core/constants/storage-keys';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { isBusinessError } from '@app/core/http/app-error';
import { PageDataService } from '@app/core/session/page-data.service';
import type { ResearchPageData } from '../../shared/order-records';
import type { OrderSubmission } from './booking-conflict.service';
import { replacedBookingOf } from './booking-request';
import { FillOrderVariant } from './fill-order-variant';

/** Error codes of the gateway: the fare has changed, the seats are gone, or the cabin is closed. */
const lostFareCodes = [1, 8, 9];
const tooLateCode = 11;

/**
 * Shows why the gateway has refused a flight order. If its fare is gone, the user can search again and keeps the
 * passengers.
 */
@Injectable()
export class BookingRefusalService {
  private readonly fillOrderVariant = inject(FillOrderVariant);
  private readonly pageData = inject(PageDataService);
  private readonly alert = inject(AlertService);
  private readonly info = inject(CommonInfoService);
  private readonly tel = inject(TelService);

  /** Shows why the gateway has refused the order. */
  async showRefusedOrder(error: unknown, submission: OrderSubmission, isPageActive: boolean): Promise<void> {
    // The HTTP interceptors have already shown all errors except business errors.
    if (!isBusinessError(error)) return;
    if (error.code === tooLateCode) return this.offerCall();
    const isLost = isPageActive && lostFareCodes.includes(error.code);
    await this.alert.showAlertWithSingleButton({
      message: escapeHtml(error.message),
      okText: isLost ? '重新查询' : '确定',
      backdropDismiss: !isLost,
      okCallback: isLost ? () => void this.searchAgain(submission) : undefined,
    });
  }

  /**
   * Stores the trips and passengers of the refused booking, then opens the flight list and repeats the
   * search. When the user has chosen another flight, the booking form reads this record and selects the same
   * passengers.
   */
  async searchAgain({ flightRoutes, request, searchedAt }: OrderSubmission): Promise<void> {
    const lost: ResearchPageData = {
      isResearch: true,
      order: replacedBookingOf(flightRoutes, request),
      since: Date.now(),
      searchedAt,
    };
    await firstValueFrom(this.pageData.set(FlightOrderDataKeys.research, lost));
    await this.fillOrderVariant.searchAgain();
  }

  private async offerCall(): Promise<void> {
    const number = await firstValueFrom(this.info.getServiceNumber());
    await this.alert.showAlertWithCustomOptions({
      message: `航班时间太近无法预订，请电话联系客服（${escapeHtml(number)}）`,
      okText: '联系客服',
      okCallback: () => this.tel.callNumber(number),
    });
  }
}
