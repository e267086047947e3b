import type { Route } from '@angular/router';

/**
 * The page on which the user chooses a travel approval for a passenger or guest. Put this route into the same
 * list of routes as the page that opens it, because that page uses a relative path.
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
