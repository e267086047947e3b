/*
 * Serves the result page of hotel order operations at the empty child path, with
 * `LeaveConfirmGuard` deciding whether the user may leave.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { LeaveConfirmGuard } from '@app/core/navigation/guards';
import { HotelOperationSuccessPage } from './hotel-operation-success.page';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', component: HotelOperationSuccessPage, canDeactivate: [LeaveConfirmGuard] },
    ]),
  ],
})
export class HotelOperationSuccessPageModule {}
