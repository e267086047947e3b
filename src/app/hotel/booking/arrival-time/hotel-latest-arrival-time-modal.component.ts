/*
 * Shows the arrival times as a group of radio buttons and hands the user's choice back through the
 * function that closes the window. The component keeps no selection of its own: the mark follows
 * the input, and a click closes the sheet at once. Whoever opens it has to store the result and
 * pass it in again next time.
 */
import { Component, input } from '@angular/core';
import { lastArrivalText } from '@app/shared/format/dates/day-text';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import { HotelArrivalTimes } from '../../hotel-constants';

/**
 * The sheet on which the user chooses the expected arrival time. Closes with the index of the chosen time.
 */
@Component({
  selector: 'app-hotel-latest-arrival-time-modal',
  imports: [SheetHeadComponent, ThrottleClickDirective],
  template: `
    <app-sheet-head text="预计到店时间" (leave)="onClose()" />
    <p class="mvr-note">房间整晚保留，14:00前到店可能需要等房。</p>
    <div role="radiogroup" aria-label="预计到店时间">
      @for (time of timeOptions; track time) {
        <button
          type="button"
          role="radio"
          class="mvr-choice"
          [attr.aria-checked]="$index === selectedIndex()"
          (throttleClick)="onClickCheckInTime($index)"
        >
          {{ lastArrivalText(time) }}
        </button>
      }
    </div>
  `,
  styles: `
    p {
      margin: 0;
      padding: 0 16px 12px;
      text-align: center;
    }
    [role='radiogroup'] {
      padding-bottom: var(--mvr-safe-bottom);
    }
  `,
  host: { class: 'mvr-sheet' },
})
export class HotelLatestArrivalTimeModalComponent {
  /**
   * A position in `timeOptions`, counted from 0. Without a value from outside, the first time is
   * marked.
   */
  readonly selectedIndex = input(0);
  protected readonly timeOptions = HotelArrivalTimes;
  /**
   * Templates can reach members of the class but not imported functions, hence this field.
   */
  protected readonly lastArrivalText = lastArrivalText;
  private readonly close = injectCloseWindow();

  onClickCheckInTime(index: number): void {
    // The index is wrapped in an object, and 0 is a valid choice, so test the result for presence
    // rather than the index for truthiness.
    void this.close({ selectedIndex: index });
  }

  onClose(): void {
    // Closing without a value tells the opener that nothing was chosen.
    void this.close();
  }
}
