/*
 * Shows the result page at the empty child path and has LeaveConfirmGuard decide whether the user
 * may leave it.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { LeaveConfirmGuard } from '@app/core/navigation/guards';
import { IntFlightOperationPage } from './int-flight-operation.page';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', canDeactivate: [LeaveConfirmGuard], component: IntFlightOperationPage },
    ]),
  ],
})
export class IntFlightOperationPageModule {}
