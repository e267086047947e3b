import type {
  FlightOrderDetail,
  FlightOrderInsurance,
  FlightOrderPassenger,
  FlightOrderRoute,
} from '@app/flight/shared/order-records';

export interface InsuranceDetailItem {
  passenger: FlightOrderPassenger;
  /** The trip that the ticket is for; the order may not hold it. */
  route?: FlightOrderRoute;
  insurance: FlightOrderInsurance;
  /** What a claim needs. */
  description?: string;
}

/** One entry for each insurance of each ticket. A ticket belongs to the route at its own place in the list. */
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
