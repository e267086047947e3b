import { Component, computed, input } from '@angular/core';

/** From where to where, for the title of a page. */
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
    @media (max-width: 349px) {
      small {
        display: none;
      }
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
  `,
  host: { '[class.long]': 'isLong()' },
})
export class TripsTitleComponent {
  readonly from = input<string>();
  readonly to = input<string>();
  readonly isRoundTrip = input(false);
  /** Names the trip, where a page shows one of several. */
  readonly label = input('');
  protected readonly isLong = computed(() => `${this.from()}${this.to()}`.length > 9);
  /** Stays whole when the other name is too long. */
  protected readonly isShort = (name = ''): boolean => name.length <= 4;
}
