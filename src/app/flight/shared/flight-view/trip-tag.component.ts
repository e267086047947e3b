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
  /** A text in place of the trip's name. */
  readonly title = input<string>();
}
