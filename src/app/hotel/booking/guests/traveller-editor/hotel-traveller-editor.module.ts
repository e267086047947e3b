/*
 * Routes the empty path to the traveller editor, directly below the path that loads this module.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { HotelTravellerEditorPage } from './hotel-traveller-editor.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: HotelTravellerEditorPage }])] })
export class HotelTravellerEditorModule {}
