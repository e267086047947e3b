/*
 * Sets up the routes of the feedback area. The form comes with this module, while the history, its
 * detail page and the picture preview are loaded when their routes are first opened.
 */
import { NgModule } from '@angular/core';
import { type Route, RouterModule } from '@angular/router';
import { FeedbackPage } from './feedback/feedback.page';
import { PictureViewService } from './picture-view/picture-view.service';

/**
 * Used twice below, so a preview can open next to the form as well as under `detail/:id`, where
 * the address still names the sheet.
 */
const photoPreview: Route = {
  path: 'photo-preview',
  loadChildren: () =>
    import('@app/shared/ui/photo-preview/photo-preview.module').then(m => m.PhotoPreviewPageModule),
};

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', component: FeedbackPage },
      {
        path: 'list',
        children: [
          {
            path: '',
            pathMatch: 'full',
            loadComponent: () => import('./feedback-list/feedback-list.page').then(m => m.FeedbackListPage),
          },
          {
            path: 'detail/:id',
            children: [
              {
                path: '',
                pathMatch: 'full',
                loadComponent: () =>
                  import('./feedback-detail/feedback-detail.page').then(m => m.FeedbackDetailPage),
              },
              photoPreview,
            ],
          },
        ],
      },
      photoPreview,
    ]),
  ],
  providers: [PictureViewService],
})
export class FeedbackPageModule {}
