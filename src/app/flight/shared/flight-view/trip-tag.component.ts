import { Component, input } from '@angular/core';
import { TripTypePipe } from '@app/shared/format/pipes/trip-type.pipe';

/** Names a trip: one way, outbound or return. */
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
