/*
 * Shows the page for choosing routes or flights at the empty child path, without a guard.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { IntFlightSelectSegmentPage } from './int-flight-select-segment.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: IntFlightSelectSegmentPage }])] })
export class IntFlightSelectSegmentPageModule {}
