/*
 * Shows `AirportsPage` at the empty path below the route that loads this module.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { AirportsPage } from './airports.page';

@NgModule({
  imports: [RouterModule.forChild([{ path: '', pathMatch: 'full', component: AirportsPage }])],
})
export class AirportsPageModule {}
