import type { Routes } from '@angular/router';
import { peoplePickerRoutes } from '../people-pickers.routes';
import { PickerSamplesPage } from './picker-samples.page';

/** The pickers around a page that only shows what they hand back. */
export const pickerSamples: Routes = [
  { path: '', pathMatch: 'full', component: PickerSamplesPage },
  ...peoplePickerRoutes,
  {
    path: 'several-employees',
    loadChildren: () =>
      import('../employee-list/employee-list.module').then(m => m.EmployeeListComponentModule),
  },
];
