/*
 * Shows the room of an order in a sheet and tells the parent when to close it. The sheet has no
 * open state of its own: it shows whatever room the parent passes in, and nothing without one.
 * Tapped pictures are handed to the preview page through fields of a shared service, which must be
 * set before the navigation.
 */
import { Component, DestroyRef, computed, inject, input, output } from '@angular/core';
import { PreviewService } from '@app/core/common/preview.service';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import {
  type HotelRoomFacts,
  HotelRoomFactsComponent,
} from '../../search/room-facts/hotel-room-facts.component';
import type { HotelOrderRoomInfo } from '../../order-records';

/** The booked room. Its pictures open on a child page of the current page. */
@Component({
  selector: 'app-hotel-order-room-info',
  imports: [HotelRoomFactsComponent, SheetHeadComponent, ThrottleClickDirective],
  template: `
    @if (room(); as shown) {
      <app-sheet-head
        role="group"
        tabindex="-1"
        [text]="shown.roomName"
        (leave)="leave()"
        (throttleClick)="leave()"
      />
      <app-hotel-room-facts [facts]="facts()" (pick)="preview($event)" />
    }
  `,
})
export class HotelOrderRoomInfoComponent {
  readonly room = input<HotelOrderRoomInfo | null>();
  readonly close = output<void>();

  private readonly photos = inject(PreviewService);
  private readonly router = inject(RouterService);
  private leaving?: ReturnType<typeof setTimeout>;

  /**
   * The assertion holds because the template reads the facts only inside its check for a room.
   */
  protected readonly facts = computed((): HotelRoomFacts => {
    const { pictures = [], ...room } = this.room()!;
    return { ...room, pictures: pictures.map(({ pictureUrl }) => pictureUrl) };
  });

  constructor() {
    // Without this, a pending timer would still fire after the component is gone.
    inject(DestroyRef).onDestroy(() => clearTimeout(this.leaving));
  }

  /**
   * Two events of the sheet head lead here. A second call within 300 ms restarts the timer, so the
   * parent gets one `close`, not two.
   */
  protected leave(): void {
    clearTimeout(this.leaving);
    this.leaving = setTimeout(() => this.close.emit(), 300);
  }

  protected preview(index: number): void {
    const { pictures } = this.facts();
    if (!pictures.length) return;
    // The index counts from 0 but the service gets a position counted from 1: the first picture is
    // sent as 1.
    this.photos.selectIndex = index + 1;
    this.photos.photolist = [...pictures];
    void this.router.push('photo-preview');
  }
}
