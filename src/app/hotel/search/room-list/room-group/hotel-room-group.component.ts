/*
 * Lists the rooms of one tab and picks a card for each: one that unfolds for several rate plans, a
 * plain one for a single plan or none. `rows` joins the rooms with the buttons below them, and
 * follows the input and the two switches `showAll` and `showSoldOut`. The cards send only a plan,
 * so the room is added here before the event goes on to the parent.
 */
import { Component, computed, input, linkedSignal, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { getHotelSupplierName } from '@app/shared/format/hotel/hotel-rate-plans';
import type { HotelRatePlan, HotelRoom } from '../../../records';
import { HotelLowestRoomComponent } from '../lowest-room/hotel-lowest-room.component';
import { HotelRoomInfoComponent } from '../room-info/hotel-room-info.component';
import type { HotelRoomOffer, HotelSupplierRooms } from '../supplier-rooms';

/**
 * Counts available rooms only. Sold-out rooms are added after them without a limit once the user
 * has asked for them.
 */
export const HotelRoomGroupMaxRooms = 10;

interface Row {
  room: HotelRoom;
  /** The button below this room. It shows all rooms of the supplier `type`. */
  more?: { text: string; type: string };
}

/** The rooms of one supplier, or the recommended rooms of all suppliers. */
@Component({
  selector: 'app-hotel-room-group',
  imports: [HotelLowestRoomComponent, HotelRoomInfoComponent, ThrottleClickDirective],
  template: `
    @for (row of rows(); track row.room) {
      @if ((row.room.ratePlans?.length ?? 0) > 1) {
        <app-hotel-room-info
          [room]="row.room"
          (placeOrder)="onPlaceOrder($event, row.room)"
          (showRoomDetail)="onShowRoomDetail($event, row.room)"
        />
      } @else {
        <app-hotel-lowest-room
          [room]="row.room"
          (placeOrder)="onPlaceOrder($event, row.room)"
          (showRoomDetail)="onShowRoomDetail($event, row.room)"
        />
      }
      @if (row.more; as more) {
        <button type="button" class="mvr-plain-button" (throttleClick)="onShowAllRooms(more.type)">
          {{ more.text }}
        </button>
      }
    }
    @if (roomList().unavailable?.length && !showSoldOut()) {
      <button type="button" class="mvr-plain-button" (throttleClick)="showSoldOut.set(true)">
        查看售罄房型
      </button>
    }
  `,
  styles: `
    :host {
      display: block;
      padding: 8px var(--mvr-gap) 0;
    }
    app-hotel-room-info,
    app-hotel-lowest-room {
      overflow: hidden;
      margin-bottom: 8px;
      border-radius: var(--mvr-radius);
      background: var(--mvr-card);
    }
    button {
      display: block;
      width: 100%;
      margin-bottom: 8px;
      color: var(--mvr-primary-text);
      font-size: 14px;
      text-align: center;
    }
  `,
})
export class HotelRoomGroupComponent {
  /**
   * "Recommend" is the one value with its own behaviour. Any other value is treated as the list of
   * a single supplier.
   */
  readonly supplierType = input('Recommend');
  readonly roomList = input.required<HotelSupplierRooms>();
  readonly placeOrder = output<HotelRoomOffer>();
  readonly showDetail = output<HotelRoomOffer>();
  readonly supplierChange = output<string>();

  // Whether the user has opened the whole list, and the sold-out rooms. Both are closed again when new rooms
  // arrive.
  private readonly showAll = linkedSignal({ source: this.roomList, computation: () => false });
  /**
   * Can be set like a plain signal, but falls back to false when `roomList` gets another object,
   * even one with equal content. A parent that rebuilds the object would close the list under the
   * user.
   */
  protected readonly showSoldOut = linkedSignal({ source: this.roomList, computation: () => false });

  protected readonly rows = computed((): Row[] => {
    const { available = [], unavailable = [] } = this.roomList();
    const shown = this.showAll() ? available : available.slice(0, HotelRoomGroupMaxRooms);
    // `moreBelow` gets the full list and not `shown`, because it has to know whether a room
    // follows the last one shown.
    const rows = shown.map((room, index) => ({ room, more: this.moreBelow(room, index, available) }));
    // Sold-out rooms come last and have no button below them. The row objects are new on each run,
    // so the template tracks `row.room` instead. Cards that are already there then stay as they
    // are when the list grows.
    return [...rows, ...(this.showSoldOut() ? unavailable.map(room => ({ room })) : [])];
  });

  protected onPlaceOrder(ratePlan: HotelRatePlan, room: HotelRoom): void {
    this.placeOrder.emit({ ratePlan, room });
  }

  protected onShowRoomDetail(ratePlan: HotelRatePlan, room: HotelRoom): void {
    this.showDetail.emit({ ratePlan, room });
  }

  protected onShowAllRooms(type: string): void {
    // The recommended list doesn't hold the full list of a supplier, so the parent has to switch
    // to that supplier. In a supplier's own list the rooms are already here, and `type` is not
    // needed.
    if (this.supplierType() === 'Recommend') this.supplierChange.emit(type);
    else this.showAll.set(true);
  }

  private moreBelow(room: HotelRoom, index: number, all: readonly HotelRoom[]): Row['more'] {
    const type = room.type ?? '';
    if (this.supplierType() === 'Recommend') {
      // Places the button below the last room of each run of equal types, so rooms of one type
      // must be next to each other. For the types Protocol, Protocol, MeiTuan, index 0 gets none,
      // while 1 and 2 get one. After the last room the next type is undefined, which differs from
      // any string.
      return type === all[index + 1]?.type
        ? undefined
        : { text: `查看${getHotelSupplierName(type)}全部房型`, type };
    }
    // True only for the tenth room, at index 9, and only if more rooms follow. Of 12 rooms the
    // tenth gets the button, as 12 > 10, but of exactly 10 it doesn't. Once `showAll` is set, the
    // button goes away.
    const isCut = !this.showAll() && index === HotelRoomGroupMaxRooms - 1 && all.length > index + 1;
    return isCut ? { text: '查看全部房型', type: room.supplier } : undefined;
  }
}
