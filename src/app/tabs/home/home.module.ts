/*
 * Maps the empty child path to the home page, for the router to load.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { HomePageComponent } from './home-page.component';

@NgModule({
  imports: [RouterModule.forChild([{ path: '', pathMatch: 'full', component: HomePageComponent }])],
})
export class HomeModule {}
