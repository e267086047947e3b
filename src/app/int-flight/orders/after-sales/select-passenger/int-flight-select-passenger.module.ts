/*
 * Shows the page for choosing passengers at the empty child path, without a guard.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { IntFlightSelectPassengerPage } from './int-flight-select-passenger.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: IntFlightSelectPassengerPage }])] })
export class IntFlightSelectPassengerPageModule {}
