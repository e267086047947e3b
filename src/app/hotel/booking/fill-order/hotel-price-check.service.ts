import { Injectable, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EMPTY, Subject, catchError, defer, finalize, of, switchMap } from 'rxjs';
import { ToastService } from '@app/core/feedback/toast.service';
import { isBusinessError } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { MeiTuanHotelQueryParamsService } from '../../mei-tuan-hotel-query-params.service';
import type { HotelPricingRequest, HotelSearchContext } from '../../records';
import { HotelPricingService } from '../hotel-pricing.service';

const priceGone = 0;
const tooFewRooms = 4;

type Offer = Omit<HotelPricingRequest, 'roomsCount' | 'coordinate' | 'deviceUniqueId'>;

const offerOf = ({ searchParams, hotel, room, ratePlan }: HotelSearchContext): Offer => ({
  checkInDate: searchParams?.checkInDate ?? '',
  checkOutDate: searchParams?.checkOutDate ?? '',
  hotelDetailId: hotel?.hotelDetailId,
  roomCode: room!.roomCode,
  roomSupplier: room!.supplier,
  ratePlanCode: ratePlan!.ratePlanCode,
  ratePlanSupplier: ratePlan!.supplier,
});

/** Checks the price of the chosen rooms and keeps the result for the order. */
@Injectable() // provided by the page
export class HotelPriceCheckService {
  private readonly logger = getLogger('HotelFillOrderPage');
  private readonly pricing = inject(HotelPricingService);
  private readonly memberParams = inject(MeiTuanHotelQueryParamsService);
  private readonly toast = inject(ToastService);
  private readonly checkRequests = new Subject<{ context: HotelSearchContext; roomsCount: number }>();

  /**
   * Identifies the checked price in the order request. Undefined until the price for the current number of
   * rooms is confirmed.
   */
  readonly pricingResultId = signal<string | undefined>(undefined);
  readonly isChecking = signal(false);
  /** The error message to show when the chosen rooms are no longer available. */
  readonly unavailableMessage = signal<string | undefined>(undefined);

  constructor() {
    // A new room count cancels the running price check.
    this.checkRequests
      .pipe(
        switchMap(({ context, roomsCount }) =>
          defer(() => {
            this.isChecking.set(true);
            // Some room prices depend on the user's device and position. `context.member` holds those that
            // were sent when the rooms were loaded. The price check sends the same ones again, or the current
            // ones if there are none.
            return context.member ? of(context.member) : this.memberParams.getMtMemberQueryParams();
          }).pipe(
            switchMap(member => this.pricing.checkPrice({ ...member, roomsCount, ...offerOf(context) })),
            catchError((error: unknown) => {
              this.showPriceError(error);
              return EMPTY;
            }),
            finalize(() => this.isChecking.set(false)),
          ),
        ),
        takeUntilDestroyed(),
      )
      .subscribe(({ pricingResultId }) => this.pricingResultId.set(pricingResultId));
  }

  check(context: HotelSearchContext, roomsCount: number): void {
    this.pricingResultId.set(undefined);
    this.checkRequests.next({ context, roomsCount });
  }

  private showPriceError(error: unknown): void {
    this.logger.warn('checkPrice', error);
    if (!isBusinessError(error)) return;
    if (error.code === priceGone) this.unavailableMessage.set(error.message);
    else if (error.code === tooFewRooms) this.unavailableMessage.set('没有那么多房间啦，请重新选择');
    else void this.toast.showToast(error.message);
  }
}
