/*
 * Maps the empty path to `DocPickerPage`, so a parent route can load it lazily.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { DocPickerPage } from './doc-picker.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: DocPickerPage }])] })
export class DocPickerPageModule {}
