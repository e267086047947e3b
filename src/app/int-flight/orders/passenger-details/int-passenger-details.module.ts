/*
 * Gives the passenger details page an empty path, so the parent route's path opens it.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { PassengerDetailsPageComponent } from './int-passenger-details.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: PassengerDetailsPageComponent }])] })
export class IntPassengerDetailsPageModule {}
