/*
 * Sets up the child routes of the approval tab: its page at the empty path, the form for a new
 * travel approval, and two shared sets of routes spread in at the same level.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { peoplePickerRoutes } from '@app/people/people-pickers.routes';
import { sheetDetailRoutes } from '../sheet-details.routes';
import { ApprovPageComponent } from './approval.page';

/** The approval tab of corporate and government users, and the pages that it opens. */
@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', component: ApprovPageComponent },
      {
        path: 'create-approval',
        // The dynamic import keeps the form in a chunk of its own, which the tab doesn't need to
        // show its lists.
        loadChildren: () =>
          import('../create-approval/create-approval.module').then(m => m.CreateApprovalPageModule),
      },
      ...peoplePickerRoutes,
      ...sheetDetailRoutes,
    ]),
  ],
})
export class ApprovalPageModule {}
