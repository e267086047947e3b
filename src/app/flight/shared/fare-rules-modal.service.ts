import { Injectable, inject } from '@angular/core';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { IntFlightRuleParams } from '@app/shared/format/flight/int-flight-rule-params';
import type { FlightRouteInfo } from './flight-records';
import type { FlightOrderRoute } from './order-records';

/**
 * On a round trip, the window with the fare rules shows to which flight they belong: `title` is 去程 (outbound)
 * or 返程 (return). On a one-way trip, it doesn't show `title`.
 */
interface Leg {
  isRoundTrip: boolean;
  title: string;
}

/** Opens the window with the rules on refunds, changes and baggage. */
@Injectable({ providedIn: 'root' })
export class FareRulesModalService {
  private readonly windows = inject(PopWindowService);

  /** Shows the current rules of a cabin before it is booked. */
  showForTrip({ flightInfo, bunk }: Pick<FlightRouteInfo, 'flightInfo' | 'bunk'>, leg?: Leg): Promise<void> {
    const { factBunkPrice, discount } = bunk.adultPrice ?? {};
    return this.show({
      ...leg,
      params: [IntFlightRuleParams.prepareParams(flightInfo, bunk)],
      bunks: [{ bunkName: bunk.bunkName, factBunkPrice, discount }],
    });
  }

  /**
   * Shows the rules under which the tickets of an order were bought. A flight without rules has a tab, too, which
   * says that there are none.
   */
  showForOrder(routes: readonly FlightOrderRoute[]): Promise<void> {
    const flights = routes.map(route => route.segments[0]);
    return this.show({
      snapshot: flights.map(flight => flight?.bunkPolicy),
      bunks: flights.map(flight => flight?.bunkPrice),
      isRoundTrip: flights.length > 1,
    });
  }

  private async show(componentProps: Record<string, unknown>): Promise<void> {
    const { PolicyInfoComponent } = await import('@app/policy/policy-info/policy-info.component');
    await this.windows.show(
      { component: PolicyInfoComponent, componentProps: { ...componentProps, showCloseBtn: true } },
      false,
    );
  }
}
