/*
 * Routes the empty path to the picker page, directly below the path that loads this module.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { EmployeePickerPage } from './employee-picker.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: EmployeePickerPage }])] })
export class EmployeePickerPageModule {}
