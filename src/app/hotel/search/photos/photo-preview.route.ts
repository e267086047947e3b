import type { Route } from '@angular/router';

/** Big pictures, below each page that shows small ones. */
export const photoPreviewRoute: Route = {
  path: 'photo-preview',
  loadChildren: () =>
    import('@app/shared/ui/photo-preview/photo-preview.module').then(m => m.PhotoPreviewPageModule),
};
