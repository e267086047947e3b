/*
 * Registers a child route whose empty path shows the employee list component.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { EmployeeListComponent } from './employee-list.component';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: EmployeeListComponent }])] })
export class EmployeeListComponentModule {}
