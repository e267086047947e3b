/*
 * Shows the insurance page at the empty child path, so the parent route alone determines its
 * address.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { TrainOrderInsurancePage } from './train-order-insurance.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: TrainOrderInsurancePage }])] })
export class TrainOrderInsurancePageModule {}
