import { awaitedAuthorization } from '@app/approval/waiting-for';
import type { FlightOrderDetail } from './order-records';

/** Returns a text such as "待授权" if the order's tickets wait for an authorisation, else an empty text. */
export const ticketAuthorizationOf = ({
  passengers = [],
}: Partial<Pick<FlightOrderDetail, 'passengers'>>): string =>
  awaitedAuthorization(
    passengers.flatMap(({ flightOrderTicketBos = [] }) =>
      flightOrderTicketBos.map(ticket => ticket.overrunInfo),
    ),
  );
