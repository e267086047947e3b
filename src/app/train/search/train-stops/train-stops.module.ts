/*
 * Shows the stops page at the empty path of this module's routes.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { TrainStopsPage } from './train-stops.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: TrainStopsPage }])] })
export class TrainStopsPageModule {}
