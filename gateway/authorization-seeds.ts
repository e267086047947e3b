/*
 * Turns the sheets of the demo orders into authorisation records, each with its applicant, its
 * auditor and the order's content. An order without sheets adds none.
 */
import type { AuthorizeSheet } from '../src/app/approval/records.ts';
import type { LoginUser } from '../src/app/core/session/records.ts';
import { allOrders } from './orders/orders.ts';
import { sheetContentOf } from './orders/sheets.ts';
import { employees } from './session.ts';
import type { ServerState } from './server-state.ts';

interface SeededSheet {
  applicant: LoginUser;
  auditorId: string;
  /**
   * The sheet's own `id` and `status` replace any from the order's content. `canAudit` is true
   * only for `WaitAuthorize`.
   */
  sheet: AuthorizeSheet;
}

/** The authorisations of the demo orders. */
export const seedAuthorizations = (serverState: ServerState): SeededSheet[] =>
  allOrders(serverState).flatMap(order =>
    order.sheets.map(({ id, auditorId, status }) => ({
      applicant: employees(serverState).get(order.employeeId)!,
      auditorId,
      sheet: { ...sheetContentOf(order), id, status, canAudit: status === 'WaitAuthorize' },
    })),
  );
