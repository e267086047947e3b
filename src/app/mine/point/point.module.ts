/*
 * Routes the empty path to the points history and loads the page with the rules only when `rule`
 * is opened.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { PointPage } from './point/point.page';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', component: PointPage },
      {
        path: 'rule',
        loadComponent: () => import('./point-rules/point-rules.page').then(m => m.PointRulesPage),
      },
    ]),
  ],
})
export class PointModule {}
