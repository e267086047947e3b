/*
 * Maps the child paths of the authorisation feature to their pages. The empty path shows the sheet
 * itself, and the other paths are siblings that are opened from it with a record in the query
 * parameters. Their names must stay equal to the strings that the order detail component pushes.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { AuthorizationDetailsPage } from './authorization-details.page';
import { InsuranceDetailPageComponent } from './persons/insurance-detail.page';
import {
  HotelGuestInfoPageComponent,
  PassengerDetailsPageComponent,
  TrainPassengerPageComponent,
} from './persons/person-pages';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', component: AuthorizationDetailsPage },
      { path: 'flight-passenger-detail', component: PassengerDetailsPageComponent },
      { path: 'train-passenger-detail', component: TrainPassengerPageComponent },
      { path: 'hotel-passenger-detail', component: HotelGuestInfoPageComponent },
      { path: 'flight-insurance-detail', component: InsuranceDetailPageComponent },
      {
        path: 'train-stops',
        // Fetches the train stops module only when this route is first opened.
        loadChildren: () =>
          import('@app/train/search/train-stops/train-stops.module').then(
            module => module.TrainStopsPageModule,
          ),
      },
    ]),
  ],
})
export class AuthorizationDetailsPageModule {}
