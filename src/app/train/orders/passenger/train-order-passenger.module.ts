/*
 * Shows the passenger page at the empty path, below whichever route loads this module.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { TrainOrderPassengerPage } from './train-order-passenger.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: TrainOrderPassengerPage }])] })
export class TrainOrderPassengerPageModule {}
