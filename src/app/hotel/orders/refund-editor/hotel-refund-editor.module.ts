/*
 * Serves the refund editor at the empty path, below whichever route loads this module.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { HotelRefundEditorPage } from './hotel-refund-editor.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: HotelRefundEditorPage }])] })
export class HotelRefundEditorPageModule {}
