import type { Routes } from '@angular/router';
import { peoplePickerRoutes } from '@app/people/people-pickers.routes';
import { ColleagueSamplesPage } from './colleague-samples.page';

/** The people pickers, and a start page that shows what the user selected in them. */
export const colleagueSamplesRoutes: Routes = [
  { path: '', pathMatch: 'full', component: ColleagueSamplesPage },
  ...peoplePickerRoutes,
  {
    path: 'several-employees',
    loadChildren: () =>
      import('@app/int-flight/booking/employee-list/employee-list.module').then(
        m => m.EmployeeListComponentModule,
      ),
  },
];
