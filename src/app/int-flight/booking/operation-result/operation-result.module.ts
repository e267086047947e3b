/*
 * Shows the result page at the module's empty path and has a guard decide whether the user may
 * leave.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { LeaveConfirmGuard } from '@app/core/navigation/guards';
import { OperationResultPage } from './operation-result.page';

@NgModule({
  imports: [
    RouterModule.forChild([{ path: '', canDeactivate: [LeaveConfirmGuard], component: OperationResultPage }]),
  ],
})
export class OperationResultPageModule {}
