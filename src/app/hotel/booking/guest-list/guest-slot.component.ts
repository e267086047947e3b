/*
 * Shows one room row of a booking form: its label, then either the guest with notes and detail
 * lines or a placeholder. It holds no guest data of its own. Everything comes in through inputs,
 * and taps leave as the outputs `choose` and `remove`, so the parent must change the guest for the
 * row to change. The guest button stretches over the whole row through its `::after` area, and the
 * remove button stays tappable only because its `z-index` lifts it above that area.
 */
import { Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { alertCircle, removeCircleOutline } from 'ionicons/icons';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { LongNameComponent } from '@app/shared/ui/long-name/long-name.component';

/**
 * One line of details below the guest's name. With `isMissing` it gets the alert icon and the
 * danger colour, otherwise the style of a plain note.
 */
export interface GuestLine {
  /**
   * Also the key by which the template tracks the lines, so the lines of one guest need different
   * texts.
   */
  text: string;
  /** True if required data is missing, so that the room can't be booked yet. */
  isMissing?: boolean;
}

export interface ShownGuest {
  /** The guest's name, also used in the label of the remove button. */
  name: string;
  /** A message shown instead of the name if the name is incomplete. */
  nameProblem?: string;
  /**
   * Stands beside the name, for example the guest's department.
   */
  note?: string;
  /** Details below the name, for example the project that pays. */
  lines: readonly GuestLine[];
}

/** A room in the guest list, with or without a guest. */
@Component({
  selector: 'app-guest-slot',
  imports: [IonIcon, LongNameComponent, ThrottleClickDirective],
  template: `
    <span class="label">{{ label() }}</span>
    @if (guest(); as person) {
      @if (canRemove()) {
        <button
          type="button"
          class="mvr-plain-button remove"
          [attr.aria-label]="'移除' + person.name"
          (throttleClick)="remove.emit()"
        >
          <ion-icon name="remove-circle-outline" aria-hidden="true" />
        </button>
      }
      <button type="button" class="mvr-plain-button mvr-grow guest" (throttleClick)="choose.emit()">
        <b [class.problem]="person.nameProblem">
          <app-long-name [name]="person.nameProblem ?? person.name" />
        </b>
        <span class="mvr-note">{{ person.note }}</span>
        @for (line of person.lines; track line.text) {
          @if (line.isMissing) {
            <span class="line problem">
              <ion-icon name="alert-circle" aria-hidden="true" />
              {{ line.text }}
            </span>
          } @else {
            <span class="line mvr-note">{{ line.text }}</span>
          }
        }
      </button>
    } @else {
      <button type="button" class="mvr-plain-button mvr-grow guest empty" (throttleClick)="choose.emit()">
        {{ placeholder() }}
      </button>
    }
    <img src="assets/icon/common/right-arrow.png" alt="" />
  `,
  styles: `
    :host {
      position: relative;
      display: flex;
      align-items: center;
      min-height: 48px;
      margin-inline: 16px;
    }
    .label {
      flex: none;
      width: calc(100% * 3.5 / 12);
      color: var(--mvr-text-2);
    }
    .guest {
      padding: 10px 0;
      overflow-wrap: anywhere;

      // Extends the area that reacts to taps to the whole row, with the label and the arrow.
      &::after {
        position: absolute;
        inset: 0 -16px;
        content: '';
      }
    }
    .empty {
      color: var(--mvr-placeholder);
    }
    b {
      margin-inline-end: 6px;
      font-weight: 600;
    }
    b + .mvr-note {
      display: inline-block;
      text-wrap: balance;
    }
    .line {
      display: block;
      margin-top: 2px;
    }
    .problem {
      color: var(--mvr-danger-text);
      font-size: 13px;

      ion-icon {
        vertical-align: -2px;
      }
    }
    .remove {
      position: relative;
      z-index: 1; // above the area of the other button
      flex: none;
      width: 44px;
      margin-inline-start: -14px;
      padding: 0;
      color: var(--mvr-text-2);
      text-align: center;

      ion-icon {
        font-size: 20px;
        vertical-align: middle;
      }
    }
    img {
      flex: none;
      width: 16px;
      height: 16px;
    }
  `,
})
export class GuestSlotComponent {
  readonly label = input.required<string>();
  /**
   * Shown only while the room has no guest.
   */
  readonly placeholder = input.required<string>();
  /**
   * Left undefined for an empty room. A tap then still emits `choose`, so the parent decides
   * whether to open a picker or an editor.
   */
  readonly guest = input<ShownGuest>();
  /**
   * Has an effect only together with a guest, because an empty room never gets a remove button.
   */
  readonly canRemove = input(false);
  /** The user tapped the room or its guest. */
  readonly choose = output<void>();
  /**
   * Emitted at the tap itself. Any confirmation is up to the parent.
   */
  readonly remove = output<void>();

  constructor() {
    // `ion-icon` finds icons by name at run time, so both names used in the template must be
    // registered here.
    addIcons({ alertCircle, removeCircleOutline });
  }
}
