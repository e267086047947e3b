import { Injectable, inject } from '@angular/core';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import type { HotelRoomOffer } from '../supplier-rooms';
import { HotelRoomDetailModalComponent } from './hotel-room-detail-modal.component';

/** Opens the details of a room and rate plan, from the room list or the booking form. */
@Injectable({ providedIn: 'root' })
export class HotelRoomDetailModalService {
  private readonly windows = inject(PopWindowService);

  async show({ room, ratePlan }: HotelRoomOffer): Promise<void> {
    await this.windows.show(
      {
        component: HotelRoomDetailModalComponent,
        componentProps: { room, ratePlan },
        cssClass: 'hotel-room-detail-modal',
      },
      false,
    );
  }
}
