import type { Route } from '@angular/router';

/**
 * The page on which the user chooses a travel approval for a traveller. In the routes of a booking, it must
 * stand beside the page that edits the traveller.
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
