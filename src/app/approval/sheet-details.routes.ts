import type { Routes } from '@angular/router';

/** The sheets that a card opens, below the approval tab and below the home. */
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
