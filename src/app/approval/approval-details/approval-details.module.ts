/*
 * Makes the detail page the default route of a module that a parent route can load lazily.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { ApprovalDetailsPageComponent } from './approval-details.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: ApprovalDetailsPageComponent }])] })
export class ApprovalDetailsPageModule {}
