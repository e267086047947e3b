/*
 * Shows the result page at the module's empty path, with `LeaveConfirmGuard` deciding whether the
 * router may leave it.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { LeaveConfirmGuard } from '@app/core/navigation/guards';
import { TrainOperationSuccessPage } from './train-operation-success.page';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', component: TrainOperationSuccessPage, canDeactivate: [LeaveConfirmGuard] },
    ]),
  ],
})
export class TrainOperationSuccessPageModule {}
