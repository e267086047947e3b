/*
 * Shows the notice page at the empty child path, and only if no further path segments follow.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { TrainReservationNoticePage } from './train-reservation-notice.page';

@NgModule({
  imports: [RouterModule.forChild([{ path: '', pathMatch: 'full', component: TrainReservationNoticePage }])],
})
export class TrainReservationNoticePageModule {}
