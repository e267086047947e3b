import { Component, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { alertCircleOutline } from 'ionicons/icons';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { FormatDayPipe } from '@app/shared/format/pipes/format-day.pipe';
import { HotelDaysPipe } from '@app/shared/format/pipes/hotel-days.pipe';
import type { HotelSearchContext } from '../../records';
import { HotelRoomDetailModalService } from '../../search/room-list/room-detail/hotel-room-detail-modal.service';
import { bookingTip } from '../booking-tips/booking-tip';
import { BookingTipsModalComponent } from '../booking-tips/booking-tips-modal.component';

/** Shows the hotel, room, dates and terms in the booking form. */
@Component({
  selector: 'app-fill-order-hotel-info',
  imports: [FormatDatePipe, FormatDayPipe, HotelDaysPipe, IonIcon, ThrottleClickDirective],
  templateUrl: './fill-order-hotel-info.component.html',
  styleUrl: './fill-order-hotel-info.component.scss',
  host: { class: 'mvr-card' },
})
export class FillOrderHotelInfoComponent {
  readonly context = input.required<HotelSearchContext>();
  private readonly rooms = inject(HotelRoomDetailModalService);
  private readonly windows = inject(PopWindowService);
  protected readonly tip = bookingTip;

  protected readonly facts = computed(() => {
    const { hotel, ratePlan } = this.context();
    return [hotel?.facilities?.wifi, ratePlan?.windowType, ratePlan?.breakfast].filter(Boolean);
  });
  protected readonly terms = computed(() => {
    const { promotionType, returnRule } = this.context().ratePlan ?? {};
    return [promotionType === 'MtPlatformMember' && '会员价', returnRule].filter(Boolean).join(' | ');
  });

  constructor() {
    addIcons({ alertCircleOutline });
  }

  onShowRoomDetail(): void {
    const { room, ratePlan } = this.context();
    if (room && ratePlan) void this.rooms.show({ room, ratePlan });
  }

  onShowBookingTips(): void {
    void this.windows.show({ component: BookingTipsModalComponent, cssClass: 'modal-bottom' }, false);
  }
}
