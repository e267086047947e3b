import { Component, input } from '@angular/core';
import type { TravelType } from '@app/core/constants';

/** Whether a trip is on business or private. Pages leave it out for members, who only travel privately. */
@Component({
  selector: 'app-travel-type-tag',
  template: `{{ travelType() === 'OnBusiness' ? '因公' : '因私' }}`,
  host: { class: 'mvr-tag' },
})
export class TravelTypeTagComponent {
  readonly travelType = input<TravelType>();
}
