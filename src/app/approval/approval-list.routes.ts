import type { Route } from '@angular/router';

/**
 * The page on which the user chooses a travel approval. Bookings mount it as a sibling of the page that edits
 * a traveller.
 */
export const approvalListRoute: Route = {
  path: 'approval-list',
  loadComponent: () => import('./approval-list/approval-list.page').then(m => m.ApprovalListPage),
};

/** The page on which the user chooses among the travellers of the link login's travel approval. */
export const approvalPassengersRoute: Route = {
  path: 'approval-passengers',
  loadComponent: () =>
    import('./approval-passenger-list/approval-passenger-list.component').then(
      m => m.ApprovalPassengerListComponent,
    ),
};
