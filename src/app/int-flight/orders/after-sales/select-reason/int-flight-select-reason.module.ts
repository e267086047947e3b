/*
 * Shows the page for choosing a reason at the empty child path, without a guard.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { IntFlightRefundReasonPage } from './int-flight-select-reason.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: IntFlightRefundReasonPage }])] })
export class IntFlightRefundReasonPageModule {}
