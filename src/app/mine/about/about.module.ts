/*
 * Serves the about page at the empty path, with the notice and the shared statement route beside
 * it.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { statementRoute } from '@app/shared/ui/statement/statement.route';
import { AboutPageComponent } from './about/about.page';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', component: AboutPageComponent },
      {
        path: 'notice',
        // Loads the component's code when the user first opens the notice.
        loadComponent: () => import('./notice/notice.component').then(m => m.NoticeComponent),
      },
      statementRoute,
    ]),
  ],
})
export class AboutModule {}
