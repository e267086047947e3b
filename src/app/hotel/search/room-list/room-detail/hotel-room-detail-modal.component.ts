/*
 * Combines a room and one of its rate plans into the single object that the facts component takes.
 * The area, floor and pictures belong to the room, the other facts to the plan.
 * `HotelRoomDetailModalService` passes both in as component props. The `leave` event of the head
 * and a tap on the head close the window through the same function.
 */
import { Component, computed, input } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import type { HotelRatePlan, HotelRoom } from '../../../records';
import { type HotelRoomFacts, HotelRoomFactsComponent } from '../../room-facts/hotel-room-facts.component';

/** The details of a room with one of its rate plans. */
@Component({
  selector: 'app-hotel-room-detail-modal',
  imports: [HotelRoomFactsComponent, SheetHeadComponent, ThrottleClickDirective],
  template: `
    <app-sheet-head
      role="group"
      tabindex="-1"
      [text]="room().roomName"
      (leave)="onClose()"
      (throttleClick)="onClose()"
    />
    <app-hotel-room-facts [facts]="facts()" />
  `,
  host: { class: 'mvr-sheet' },
})
export class HotelRoomDetailModalComponent {
  readonly room = input.required<HotelRoom>();
  /**
   * Optional: without a plan, the facts of the room itself are still shown.
   */
  readonly ratePlan = input<HotelRatePlan>();
  protected readonly onClose = injectCloseWindow();
  protected readonly facts = computed((): HotelRoomFacts => {
    // The default lets `map` below work for a room without pictures, which gives an empty list.
    const { area, floor, pictures = [] } = this.room();
    const { bedType, windowType, breakfast, returnRule: rule } = this.ratePlan() ?? {};
    return {
      pictures: pictures.map(({ url }) => url),
      area: area ? `${area}m²` : undefined,
      ...{ bedType, floor, windowType, breakfast, rule },
    };
  });
}
