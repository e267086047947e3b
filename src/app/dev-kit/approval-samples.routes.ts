import type { Routes } from '@angular/router';
import { peoplePickerRoutes } from '@app/people/people-pickers.routes';
import { approvalListRoute, approvalPassengersRoute } from '@app/approval/approval-list.routes';
import { ApprovalSamplesPage } from './approval-samples.page';

/** The policy and approval widgets of bookings, on a page that books nothing. */
export const approvalSamplesRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'editor' },
  { path: 'editor', component: ApprovalSamplesPage },
  approvalListRoute,
  approvalPassengersRoute,
  ...peoplePickerRoutes,
];
