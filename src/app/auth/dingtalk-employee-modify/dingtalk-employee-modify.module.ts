/*
 * Shows the page at the empty child path, when no further URL segment is left.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { DingtalkEmployeeModifyPage } from './dingtalk-employee-modify.page';

@NgModule({
  imports: [RouterModule.forChild([{ path: '', pathMatch: 'full', component: DingtalkEmployeeModifyPage }])],
})
export class DingtalkEmployeeModifyModule {}
