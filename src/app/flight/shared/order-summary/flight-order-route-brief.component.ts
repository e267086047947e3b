/*
 * Shows one flight of an order by passing its segment to a heading and, if wanted, to a block of
 * facts below it. It keeps no state: everything comes from the inputs, and a tap on either part is
 * only reported to the parent.
 */
import { Component, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FlightFactsComponent } from '../flight-view/flight-facts.component';
import { FlightHeadingComponent } from '../flight-view/flight-heading.component';
import type { FlightOrderSegment } from '../order-records';

/** A summary of one flight of an order, with all details while `showDetail` is set. A tap emits `preview`. */
@Component({
  selector: 'app-flight-order-route-brief, app-flight-order-brief',
  imports: [FlightFactsComponent, FlightHeadingComponent, ThrottleClickDirective],
  template: `
    <div (throttleClick)="preview.emit()">
      <app-flight-heading
        hasYear
        [segment]="segment()"
        [index]="index()"
        [isRoundTrip]="isRoundTrip()"
        [title]="title()"
      />
      @if (showDetail()) {
        <app-flight-facts durationBetween [segment]="segment()" [stops]="segment().stopInfo" />
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
    }
    div {
      padding: 12px 16px;
    }
    app-flight-facts {
      margin-top: 12px;
    }
  `,
})
export class FlightOrderRouteBriefComponent {
  /**
   * Required, because the template reads `segment().stopInfo` without a check for a missing
   * segment.
   */
  readonly segment = input.required<FlightOrderSegment>();
  readonly index = input(0);
  readonly isRoundTrip = input(false);
  readonly title = input<string>();
  /**
   * On by default, so a parent that wants the heading alone has to pass `false`.
   */
  readonly showDetail = input(true);
  /**
   * Carries no value: a parent that lists several flights has to know itself which one was tapped.
   */
  readonly preview = output<void>();
}
