/*
 * Lets the user switch the travel type and passes a tap on to the parent through the two-way
 * `isOnBusiness` model. The projected text depends only on the current type, so it stays visible
 * for a private trip even when `isFixed` hides the buttons.
 */
import { Component, booleanAttribute, input, model } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

/**
 * The choice between business and private in a hotel search form. The projected content explains private
 * trips.
 */
@Component({
  selector: 'app-hotel-form-travel-type',
  imports: [ThrottleClickDirective],
  template: `
    @if (!isOnBusiness()) {
      <p><ng-content /></p>
    }
    @if (!isFixed()) {
      <div role="radiogroup" aria-label="出行类型">
        @for (type of types; track type.text) {
          <button
            type="button"
            class="mvr-plain-button mvr-round"
            role="radio"
            [attr.aria-checked]="isOnBusiness() === type.isOnBusiness"
            (throttleClick)="isOnBusiness.set(type.isOnBusiness)"
          >
            {{ type.text }}
          </button>
        }
      </div>
    }
  `,
  styles: `
    p {
      margin: 12px 0 0;
      padding: 8px 12px;
      border-radius: 8px;
      background: var(--mvr-notice);
      color: var(--mvr-notice-text);
      font-size: 13px;
    }
    div {
      display: flex;
      gap: 24px;
    }
  `,
})
export class HotelFormTravelTypeComponent {
  readonly isOnBusiness = model.required<boolean>();
  /**
   * A bare `isFixed` attribute in a parent template counts as true because of `booleanAttribute`.
   */
  readonly isFixed = input(false, { transform: booleanAttribute });

  /**
   * The template tracks the buttons by `text`, so the texts must stay different from each other.
   */
  protected readonly types = [
    { text: '因公', isOnBusiness: true },
    { text: '因私', isOnBusiness: false },
  ];
}
