/*
 * Shows the colleague picker page when no path segment is left after the parent route.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { EmployeesPickerPage } from './employees-picker.page';

@NgModule({
  imports: [RouterModule.forChild([{ path: '', pathMatch: 'full', component: EmployeesPickerPage }])],
})
export class EmployeesPickerPageModule {}
