import type { Route } from '@angular/router';

/** Shows pictures full screen. A child route of each page with small pictures. */
export const photoPreviewRoute: Route = {
  path: 'photo-preview',
  loadChildren: () =>
    import('@app/shared/ui/photo-preview/photo-preview.module').then(m => m.PhotoPreviewPageModule),
};
