import { Component, booleanAttribute, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { informationCircleOutline } from 'ionicons/icons';
import { GuestSlotComponent, type ShownGuest } from '@app/hotel/booking/guest-list/guest-slot.component';
import { NumberCnPipe } from '@app/shared/format/pipes/number-cn.pipe';

/**
 * The rooms with a slot for each adult. The slots of all rooms are numbered from 0: with two adults in each
 * room, the second room has the slots 2 and 3.
 */
@Component({
  selector: 'app-guest-grid',
  imports: [GuestSlotComponent, IonIcon, NumberCnPipe],
  template: `
    <h2>
      入住人
      <span class="mvr-note">
        <ion-icon name="information-circle-outline" aria-hidden="true" />
        入住请携带本人有效证件
      </span>
    </h2>
    @for (room of rooms(); track $index; let roomIndex = $index) {
      <section>
        @for (guest of room; track $index) {
          @let place = roomIndex * room.length + $index;
          <app-guest-slot
            [placeholder]="waiting().includes(place) ? '正在加载…' : '请选择入住人'"
            [label]="$first ? '房间' + (roomIndex + 1 | numberCn) : ''"
            [guest]="guest"
            [canRemove]="canRemove()"
            (choose)="choose.emit(place)"
            (remove)="remove.emit(place)"
          />
        }
      </section>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    h2 {
      display: flex;
      flex-wrap: wrap;
      align-items: baseline;
      gap: 4px 8px;
      margin: 0;
      padding: 12px 16px;
      font-weight: 600;
      font-size: 15px;
    }
    .mvr-note {
      font-weight: 400;
    }
    ion-icon {
      vertical-align: -2px;
    }
    app-guest-slot:first-child {
      border-top: 1px solid var(--mvr-line);
    }
  `,
})
export class GuestGridComponent {
  readonly rooms = input.required<readonly (readonly (ShownGuest | undefined)[])[]>();
  readonly waiting = input<readonly number[]>([]);
  readonly canRemove = input(false, { transform: booleanAttribute });
  /** Emits the number of the tapped slot. The slot may be empty or have a guest. */
  readonly choose = output<number>();
  readonly remove = output<number>();

  constructor() {
    addIcons({ informationCircleOutline });
  }
}
