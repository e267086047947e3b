/*
 * Maps the empty child path to the stations page, for a parent route.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { StationsPage } from './stations.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', pathMatch: 'full', component: StationsPage }])] })
export class StationsPageModule {}
