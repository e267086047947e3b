/*
 * Draws the foot of a picker page from a `RoomChoice` that the page passes in. Names and the count
 * of missing guests are read from its signals, so a selection made elsewhere on the page appears
 * here at once. A tap on a name removes that guest from the shared object directly, whereas the
 * confirm button only emits an event. The button isn't disabled while guests are missing, so the
 * parent has to check that the choice is complete.
 */
import { Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { NamePipe } from '@app/shared/format/pipes/name.pipe';
import { MovingRowsDirective } from '@app/shared/ui/moving-rows/moving-rows.directive';
import type { PersonName } from '@app/people/records';
import type { RoomChoice } from './room-choice';

/** The selected guests, and how many rooms still need one. */
@Component({
  selector: 'app-room-choice-foot',
  imports: [IonButton, MovingRowsDirective, NamePipe, ThrottleClickDirective],
  template: `
    @if (choice().guests().length) {
      <div class="guests" [movingRows]="choice().ids()">
        @for (guest of choice().guests(); track choice().idOf(guest)) {
          <button
            type="button"
            class="mvr-plain-button"
            [attr.aria-label]="'移除' + (guest | name)"
            throttleTime="0"
            (throttleClick)="choice().remove(guest)"
          >
            <span class="mvr-ellipsis">{{ guest | name }}</span>
            <img src="assets/icon/common/close.png" alt="" />
          </button>
        }
      </div>
    }
    <p class="mvr-note" role="status">
      还需选择<b>{{ choice().missing() }}</b
      >人，每间房需选择1人
    </p>
    <div class="mvr-foot">
      <ion-button (throttleClick)="confirm.emit()">确定</ion-button>
    </div>
  `,
  styles: `
    :host {
      display: block;
      padding-top: 8px;
      background: var(--mvr-card);
    }
    .guests {
      display: grid;
      grid-template-columns: repeat(4, minmax(0, 1fr));
      gap: 0 8px;
      overflow-y: auto;
      max-height: 22vh;
      padding: 0 var(--mvr-gap);
    }
    button {
      display: flex;
      align-items: center;
      justify-content: center;
      gap: 2px;
      padding: 0;
      color: var(--mvr-primary-text);
      font-size: 13px;
    }
    .mvr-ellipsis {
      min-width: 0;
      padding: 6px 0 6px 6px;
      border-radius: 8px 0 0 8px;
      background: var(--mvr-primary-soft);
      line-height: 20px;
    }
    img {
      box-sizing: content-box;
      flex: none;
      width: 10px;
      height: 10px;
      margin-left: -2px;
      padding: 11px 6px 11px 4px;
      border-radius: 0 8px 8px 0;
      background: var(--mvr-primary-soft);
    }
    p {
      margin: 0 16px;
    }
    b {
      margin: 0 4px;
      color: var(--mvr-primary-text);
      font-size: 15px;
    }
  `,
})
export class RoomChoiceFootComponent<Guest extends PersonName> {
  /**
   * Must be the instance that the page itself uses, not a copy, because taps on names change it in
   * place. With 3 rooms and one guest selected, `missing()` is 3 - 1 = 2, and the note asks for 2
   * more.
   */
  readonly choice = input.required<RoomChoice<Guest>>();
  /**
   * Carries no guests: the parent reads them from its own `RoomChoice`.
   */
  readonly confirm = output<void>();
}
