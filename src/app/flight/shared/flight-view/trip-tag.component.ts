import { Component, input } from '@angular/core';
import { TripTypePipe } from '@app/shared/format/pipes/trip-type.pipe';

/** The tag beside a flight: 单程 on a one-way trip; 去程 (outbound) or 返程 (return) on a round trip. */
@Component({
  selector: 'app-trip-tag',
  imports: [TripTypePipe],
  template: `{{ title() || (isRoundTrip() | tripType: index()) }}`,
  styles: `
    :host {
      flex: none;
    }
    :host(.back) {
      background: var(--mvr-notice);
      color: var(--mvr-notice-text);
    }
  `,
  host: { class: 'mvr-tag', '[class.back]': 'index() === 1' },
})
export class TripTagComponent {
  readonly index = input(0);
  readonly isRoundTrip = input(false);
  /** Replaces the text 单程, 去程 or 返程. */
  readonly title = input<string>();
}
