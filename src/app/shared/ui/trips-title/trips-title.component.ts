/*
 * Fits two place names and the picture between them into the width of a title. The number of
 * characters in both names, `letters`, sets classes on the host, and the styles combine these with
 * the width of the container to choose a font size. If the title gets very narrow, the label
 * disappears and the picture shrinks.
 */
import { Component, computed, input } from '@angular/core';

/** Shows departure and destination in the title of a page. */
@Component({
  selector: 'app-trips-title',
  template: `
    @if (label()) {
      <small class="mvr-tag">{{ label() }}</small>
    }
    <span class="mvr-ellipsis" [class.short]="isShort(from())">{{ from() }}</span>
    <img
      [src]="'assets/icon/flight/flight-' + (isRoundTrip() ? 'round' : 'single') + '-route.png'"
      alt="到"
    />
    <span class="mvr-ellipsis" [class.short]="isShort(to())">{{ to() }}</span>
  `,
  styles: `
    :host {
      container-type: inline-size;
      display: flex;
      align-items: center;
      justify-content: center;
      gap: 6px;
      min-width: 0;
    }
    :host(.long) {
      font-size: 13px;
    }
    small {
      flex: none;
      font-weight: 400;
    }
    .short,
    img {
      flex: none;
    }
    img {
      width: 20px;
      height: 10px;
      object-fit: contain;
    }
    // On small phones, nine characters are slightly too wide for the title.
    @container (max-width: 11em) {
      :host(.nine) span {
        font-size: 0.9em;
      }
    }
    // Browsers that ignore container queries would cut off one of the names.
    @supports not (container-type: inline-size) {
      :host(.nine) span {
        font-size: 0.9em;
      }
    }
    @container (max-width: 16ch) {
      small {
        display: none;
      }
      img {
        width: 14px;
        margin: 0 -2px;
      }
      :host(.wide) span {
        font-size: 0.85em;
      }
    }
    @container (max-width: 12.6ch) {
      :host(.wide) span {
        font-size: 0.7em;
      }
    }
  `,
  host: {
    '[class.long]': 'letters() > 9',
    '[class.nine]': 'letters() === 9',
    '[class.wide]': 'letters() > 5',
  },
})
export class TripsTitleComponent {
  readonly from = input<string>();
  readonly to = input<string>();
  /**
   * Chooses the picture between the places: `flight-round-route.png` if true, otherwise
   * `flight-single-route.png`.
   */
  readonly isRoundTrip = input(false);
  /** A label before the places, such as "去程", for pages that show one of several trips. */
  readonly label = input('');
  /**
   * For example, 上海 and 乌鲁木齐 make 2 + 4 = 6, which sets only `wide`. Nine characters set `nine`
   * and `wide`, and ten set `long` and `wide`. The label isn't counted.
   */
  protected readonly letters = computed(() => `${this.from()}${this.to()}`.length);
  /** Place names of up to four characters are never cut off. */
  protected readonly isShort = (name = ''): boolean => name.length <= 4;
}
