// The app doesn't use this file, but code outside this repository may import it.

import { NgModule } from '@angular/core';
import { ApprovalListPage } from '@app/approval/approval-list/approval-list.page';
import { InsuranceInfoPage } from '@app/booking/insurance/insurance-info.page';
import { OrvoInputModule } from '@app/shared/ui/modules/orvo-input.module';
import { OrvoKitModule } from '@app/shared/ui/modules/orvo-kit.module';
import { SearchFilterModule } from '@app/shared/ui/modules/search-filter.module';
import { SharedModule } from '@app/shared/ui/modules/shared.module';
import { DepartmentListPage } from './colleagues/department-list/department-list.page';
import { DepartmentModalComponent } from './colleagues/department-modal/department-modal.component';
import { EmployeeInfoEditorPage } from './colleagues/employee-info-editor/employee-info-editor.page';
import { ProjectListPage } from './colleagues/project-list/project-list.page';

/** Contains the pages on which users select people, departments and the like for a booking. */
@NgModule({
  imports: [
    SharedModule,
    SearchFilterModule,
    OrvoInputModule,
    OrvoKitModule,
    ApprovalListPage,
    DepartmentListPage,
    DepartmentModalComponent,
    EmployeeInfoEditorPage,
    InsuranceInfoPage,
    ProjectListPage,
  ],
})
export class PeoplePickersModule {}
