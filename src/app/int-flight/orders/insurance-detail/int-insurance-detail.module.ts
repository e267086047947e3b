/*
 * Routes the module's empty path to the insurance detail page, as a lazily loadable module.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { IntInsuranceDetailPage } from './int-insurance-detail.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: IntInsuranceDetailPage }])] })
export class IntInsuranceDetailPageModule {}
