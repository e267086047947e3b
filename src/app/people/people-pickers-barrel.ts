// The app doesn't use this file, but code outside this repository may import it.

import { NgModule } from '@angular/core';

export { ApprovalListPage } from '@app/approval/approval-list/approval-list.page';
export { InsuranceInfoPage } from '@app/booking/insurance/insurance-info.page';
export { DepartmentListPage } from './colleagues/department-list/department-list.page';
export { EmployeeInfoEditorPage } from './colleagues/employee-info-editor/employee-info-editor.page';
export { EmployeePickerService } from './colleagues/employee-picker.service';
export { ProjectListPage } from './colleagues/project-list/project-list.page';

/** Empty, because the pages above need no module. */
@NgModule({})
export class PeoplePickersBarrel {}
