import type {
  FlightOrderDetail,
  FlightOrderInsurance,
  FlightOrderPassenger,
  FlightOrderRoute,
} from '@app/flight/shared/order-records';

export interface InsuranceDetailItem {
  passenger: FlightOrderPassenger;
  /** The route of the ticket. Undefined if it is missing in the order. */
  route?: FlightOrderRoute;
  insurance: FlightOrderInsurance;
  /** The instructions for a claim. */
  description?: string;
}

/**
 * Lists the insurances of all tickets, each with its passenger and route. A passenger's first ticket is for
 * the first route of the order, the second ticket for the second route.
 */
export function setupInsuranceInfo({
  passengers,
  routes,
}: Pick<FlightOrderDetail, 'passengers' | 'routes'>): InsuranceDetailItem[] {
  const items = (passengers ?? []).flatMap(passenger =>
    (passenger.flightOrderTicketBos ?? []).flatMap((ticket, index) =>
      (ticket?.insurance ?? []).map(insurance => ({ passenger, route: routes?.[index], insurance })),
    ),
  );
  const common = items[0]?.insurance.insuranceDescription;
  return items.map(item => ({ ...item, description: item.insurance.insuranceDescription || common }));
}
