/*
 * Shows the fee page at the empty child path, so the parent route alone determines its address.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { TrainOrderFeeDetailPage } from './train-order-fee-detail.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: TrainOrderFeeDetailPage }])] })
export class TrainOrderFeeDetailPageModule {}
