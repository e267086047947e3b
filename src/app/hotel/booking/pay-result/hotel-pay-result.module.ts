/*
 * Serves the payment result page at the empty child path, with `LeaveConfirmGuard` deciding
 * whether the user may leave.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { LeaveConfirmGuard } from '@app/core/navigation/guards';
import { HotelPayResultPage } from './hotel-pay-result.page';

@NgModule({
  imports: [
    RouterModule.forChild([{ path: '', component: HotelPayResultPage, canDeactivate: [LeaveConfirmGuard] }]),
  ],
})
export class HotelPayResultPageModule {}
