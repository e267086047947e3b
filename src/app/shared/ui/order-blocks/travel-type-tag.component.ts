import { Component, input } from '@angular/core';
import type { TravelType } from '@app/core/constants';

/** Shows whether a trip is on business or private. Not needed for members, whose trips are always private. */
@Component({
  selector: 'app-travel-type-tag',
  template: `{{ travelType() === 'OnBusiness' ? '因公' : '因私' }}`,
  host: { class: 'mvr-tag' },
})
export class TravelTypeTagComponent {
  readonly travelType = input<TravelType>();
}
