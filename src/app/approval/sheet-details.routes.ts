import type { Routes } from '@angular/router';

/**
 * The detail pages of travel approvals and authorisations. Child routes of the approval tab and the home tab.
 */
export const sheetDetailRoutes: Routes = [
  {
    path: 'approval-details',
    loadChildren: () =>
      import('./approval-details/approval-details.module').then(m => m.ApprovalDetailsPageModule),
  },
  {
    path: 'authorization-details',
    loadChildren: () =>
      import('./authorization-details/authorization-details.module').then(
        m => m.AuthorizationDetailsPageModule,
      ),
  },
];
