import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { AboutPageComponent } from './about/about.page';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', component: AboutPageComponent },
      {
        path: 'notice',
        loadComponent: () => import('./notice/notice.component').then(m => m.NoticeComponent),
      },
      {
        path: 'statement',
        loadChildren: () =>
          import('@app/shared/ui/statement/special-statement.module').then(m => m.SpecialStatementModule),
      },
    ]),
  ],
})
export class AboutModule {}
