import { Component, computed, input } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import type { HotelRatePlan, HotelRoom } from '../../../records';
import { HotelPictureSlidesComponent } from '../../photos/picture-slides/hotel-picture-slides.component';

/** A room as one of its plans offers it. */
@Component({
  selector: 'app-hotel-room-detail-modal',
  imports: [HotelPictureSlidesComponent, SheetHeadComponent, ThrottleClickDirective],
  templateUrl: './hotel-room-detail-modal.component.html',
  styleUrl: './hotel-room-detail-modal.component.scss',
  host: { class: 'mvr-sheet' },
})
export class HotelRoomDetailModalComponent {
  readonly room = input.required<HotelRoom>();
  readonly ratePlan = input<HotelRatePlan>();
  protected readonly onClose = injectCloseWindow();
  protected readonly pictures = computed(() => (this.room().pictures ?? []).map(({ url }) => url));
}
