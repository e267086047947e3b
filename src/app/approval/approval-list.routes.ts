import type { Route } from '@angular/router';

/** The list of travel approvals; mounted beside the traveller editors of a booking. */
export const approvalListRoute: Route = {
  path: 'approval-list',
  loadComponent: () => import('./approval-list/approval-list.page').then(m => m.ApprovalListPage),
};

/** The travellers of the link login's travel approval. */
export const approvalPassengersRoute: Route = {
  path: 'approval-passengers',
  loadComponent: () =>
    import('./approval-passenger-list/approval-passenger-list.component').then(
      m => m.ApprovalPassengerListComponent,
    ),
};
