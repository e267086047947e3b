import type { Routes } from '@angular/router';
import { peoplePickerRoutes } from '@app/people/people-pickers.routes';
import { approvalListRoute, approvalPassengersRoute } from '@app/approval/approval-list.routes';
import { ApprovalSamplesPage } from './approval-samples.page';

/** What bookings show of policy and approval, around a page that books nothing. */
export const approvalSamplesRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'editor' },
  { path: 'editor', component: ApprovalSamplesPage },
  approvalListRoute,
  approvalPassengersRoute,
  ...peoplePickerRoutes,
];
