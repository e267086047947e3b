import { Injectable, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import {
  AlertWindowComponent,
  type AlertWindowOptions,
} from '@app/shared/ui/alert-window/alert-window.component';
import { FrontHotelSearchHttpService } from '../front-hotel-search-http.service';
import type { HotelPricingRequest, HotelPricingResult } from '../records';

/** Checks that the price of a chosen room is still valid. */
@Injectable() // provided by the page
export class HotelPricingService {
  private readonly http = inject(FrontHotelSearchHttpService);
  private readonly windows = inject(PopWindowService);

  /** Emits the price if it is still valid, else fails with a business error of code `ErrorCode.normal`. */
  checkPrice(request: HotelPricingRequest): Observable<HotelPricingResult> {
    return this.http.hotelPricing(request).pipe(
      map(result => {
        if (result?.resultType === 'PriceMatched') return result;
        const message = result?.msg || '验价失败，请重新查询!';
        throw new AppError(ErrorType.business, ErrorCode.normal, message);
      }),
    );
  }

  showErrorModal(message: string, action: () => void): void {
    const options: AlertWindowOptions = {
      title: '温馨提示',
      message,
      iconPath: 'assets/icon/flight/booking-confirm.svg',
      buttons: [{ title: '确定', action }],
    };
    void this.windows.show({ component: AlertWindowComponent, componentProps: { options } });
  }
}
