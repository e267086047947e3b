import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { PhotoPreviewPageComponent } from './photo-preview.page';

@NgModule({
  imports: [RouterModule.forChild([{ path: '', pathMatch: 'full', component: PhotoPreviewPageComponent }])],
})
export class PhotoPreviewPageModule {}
