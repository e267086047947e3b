/*
 * Turns the routes of either chosen flights or an existing order into headings, fee rows and
 * baggage lines for the template. The work is done in one computed signal, which calls the plain
 * functions of `penalties` and runs again when an input changes.
 */
import { Component, computed, input, linkedSignal } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { type PenaltyRoute, baggageLines, penaltyLines, routeHeading } from './penalties';

/** The rules on refunds, changes and baggage for each route of an international trip or order. */
@Component({
  selector: 'app-penalty-detail',
  imports: [ThrottleClickDirective],
  templateUrl: './penalty-detail.component.html',
  styleUrl: '../../../policy/policy-info/rules-sheet.scss',
  styles: `
    h3 img {
      width: 20px;
      height: 20px;
    }
    h3 .mvr-note {
      margin: 0;
      font-weight: 400;
    }
  `,
  host: { class: 'mvr-sheet' },
})
export class PenaltyDetailComponent {
  readonly flights = input<readonly { readonly route: PenaltyRoute }[]>([]);
  readonly order = input<{ readonly routes: readonly PenaltyRoute[] }>();
  /** The tab that opens first: 0 for the refund and change rules, 1 for the baggage rules. */
  readonly selectIndex = input(0);

  protected readonly tabs = ['退改签规则', '行李规定'];
  /**
   * Starts at `selectIndex` and can be set on its own when the user changes the tab; a new input
   * value overwrites that choice.
   */
  protected readonly current = linkedSignal(this.selectIndex);
  protected readonly close = injectCloseWindow();
  protected readonly routes = computed(() => {
    const flights = this.flights();
    // Flights take precedence over the order. With neither, the list is empty.
    const routes = flights.length ? flights.map(flight => flight.route) : (this.order()?.routes ?? []);
    return routes.map(route => ({
      heading: routeHeading(route),
      rules: [
        { name: '退票费', lines: penaltyLines(route.penalty?.adtPenalty?.returnPenalty) },
        { name: '改签费', lines: penaltyLines(route.penalty?.adtPenalty?.changePenalty) },
      ],
      baggage: baggageLines(route),
    }));
  });
}
