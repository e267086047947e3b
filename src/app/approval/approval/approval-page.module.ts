import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { peoplePickerRoutes } from '@app/people/people-pickers.routes';
import { sheetDetailRoutes } from '../sheet-details.routes';
import { ApprovPageComponent } from './approval.page';

/** The approval tab of both lines, with what its pages lead to beside each other. */
@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', component: ApprovPageComponent },
      {
        path: 'create-approval',
        loadChildren: () =>
          import('../create-approval/create-approval.module').then(m => m.CreateApprovalPageModule),
      },
      ...peoplePickerRoutes,
      ...sheetDetailRoutes,
    ]),
  ],
})
export class ApprovalPageModule {}
