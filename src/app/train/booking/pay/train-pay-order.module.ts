/*
 * Mounts the pay page at the empty path below its lazy route and puts LeaveConfirmGuard in charge
 * of leaving it.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { LeaveConfirmGuard } from '@app/core/navigation/guards';
import { TrainPayOrderPage } from './train-pay-order.page';

@NgModule({
  imports: [
    RouterModule.forChild([{ path: '', component: TrainPayOrderPage, canDeactivate: [LeaveConfirmGuard] }]),
  ],
})
export class TrainPayOrderPageModule {}
