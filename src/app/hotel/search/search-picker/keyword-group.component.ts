/*
 * Shows one group of suggestions as a heading and a grid with four items in a row. The parent owns
 * the data: taps are only reported through the outputs, and the list changes when the parent
 * passes another group. The one state kept here is whether the group is expanded, which decides
 * how many items the grid gets. The width for the item texts is measured once, when the component
 * is created, less the 10 pixels of padding on either side: a body of 380 pixels gives 90 for each
 * item.
 */
import { Component, computed, input, output, signal } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { HotelTypeIconPipe } from '@app/shared/format/pipes/hotel-type-icon.pipe';
import { HotelTypeNamePipe } from '@app/shared/format/pipes/hotel-type-name.pipe';
import { OrvoTextComponent } from '@app/shared/ui/orvo-text/orvo-text.component';
import type { HotelTipWord } from '../../records';
import { type HotelKeywordGroup, foldedCount } from './keyword-groups';

@Component({
  selector: 'app-hotel-keyword-group',
  imports: [HotelTypeIconPipe, HotelTypeNamePipe, OrvoTextComponent, ThrottleClickDirective],
  template: `
    <div class="head">
      <img [src]="group().type | hotelTypeIcon" alt="" />
      <h2>{{ group().type | hotelTypeName }}</h2>
      @if (group().clear) {
        <button type="button" class="mvr-plain-button clear" (throttleClick)="clear.emit()">
          <img src="assets/icon/hotel/trash.svg" alt="" />清空
        </button>
      }
      @if (group().canExpand) {
        <button
          type="button"
          class="mvr-plain-button mvr-fold"
          [attr.aria-expanded]="fold()"
          [throttleTime]="0"
          (throttleClick)="fold.set(!fold())"
        >
          {{ fold() ? '折叠' : '展开' }}
        </button>
      }
    </div>
    <div class="items">
      @for (item of items(); track $index) {
        <button type="button" class="mvr-cell" (throttleClick)="choose.emit(item)">
          <app-orvo-text [words]="item.name!" [maxHeight]="36" [maxWidth]="textWidth" [fontSize]="13" />
        </button>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
      margin-bottom: 8px;
      padding: 0 10px 12px;
      background: var(--mvr-card);
    }
    .head {
      display: flex;
      align-items: center;
      gap: 6px;
      min-height: 44px;
      padding: 0 4px;

      img {
        width: 18px;
        height: 18px;
      }
      h2 {
        flex: 1;
        font-size: 15px;
      }
    }
    .clear {
      display: flex;
      align-items: center;
      gap: 4px;
      color: var(--mvr-text-2);
      font-size: 13px;
    }
    .items {
      display: grid;
      grid-template-columns: repeat(4, 1fr);
      gap: 6px;
    }
    .mvr-cell {
      padding: 2px 0;
    }
  `,
})
export class HotelKeywordGroupComponent {
  readonly group = input.required<HotelKeywordGroup>();
  /**
   * Emits the tapped item unchanged and without its group. What a tap does depends on the type of
   * the group, so the parent has to add that itself.
   */
  readonly choose = output<HotelTipWord>();
  /**
   * Emitted by the button that is shown if the group has `clear` set. The items stay on the screen
   * until the parent removes them from its own list.
   */
  readonly clear = output<void>();

  /** Despite its name, true while the group is expanded and shows all its items. */
  protected readonly fold = signal(false);
  /**
   * Follows both the group and the button. With nine brands, eight are shown in two full rows, and
   * the ninth appears after expanding. A list of eight or fewer is shown whole in either state,
   * since slice stops at its end.
   */
  protected readonly items = computed(() =>
    this.fold() ? this.group().list : this.group().list.slice(0, foldedCount),
  );
  /** The width of an item: there are four in a row. */
  protected readonly textWidth = (document.body.clientWidth - 20) / 4;
}
