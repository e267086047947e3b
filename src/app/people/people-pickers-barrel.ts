import { NgModule } from '@angular/core';

export { DepartmentListPage } from './department-list/department-list.page';
export { EmployeeInfoEditorPage } from './employee-info-editor/employee-info-editor.page';
export { EmployeePickerService } from './employee-picker.service';
export { ProjectListPage } from './project-list/project-list.page';

/** What stands above is the use of this file; the module is for pages that list it. */
@NgModule({})
export class PeoplePickersBarrel {}
