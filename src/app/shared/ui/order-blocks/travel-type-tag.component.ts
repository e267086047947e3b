import { Component, input } from '@angular/core';
import type { TravelType } from '@app/core/constants';

/** Tells who travels for whom. Pages leave it out for members who only travel for themselves. */
@Component({
  selector: 'app-travel-type-tag',
  template: `{{ travelType() === 'OnBusiness' ? '因公' : '因私' }}`,
  host: { class: 'mvr-tag' },
})
export class TravelTypeTagComponent {
  readonly travelType = input<TravelType>();
}
