import type { Routes } from '@angular/router';
import { preloadFrom } from '@app/core/navigation/preload-next-pages';

/**
 * The routes of the pages on which users select people, departments and the like for a booking. Put them into
 * the same list of routes as the page that opens them, because that page uses relative paths.
 */
export const peoplePickerRoutes: Routes = [
  {
    path: 'employee-list',
    data: preloadFrom('fill-order'),
    loadChildren: () =>
      import('./colleagues/employees-picker/employees-picker.module').then(m => m.EmployeesPickerPageModule),
  },
  {
    path: 'employee-editor',
    loadComponent: () =>
      import('./colleagues/employee-info-editor/employee-info-editor.page').then(
        m => m.EmployeeInfoEditorPage,
      ),
  },
  {
    path: 'department-list',
    loadComponent: () =>
      import('./colleagues/department-list/department-list.page').then(m => m.DepartmentListPage),
  },
  {
    path: 'project-list',
    loadComponent: () => import('./colleagues/project-list/project-list.page').then(m => m.ProjectListPage),
  },
];
