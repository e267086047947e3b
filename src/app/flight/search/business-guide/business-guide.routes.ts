/*
 * Nests the detail page beside the list under "list", giving the paths "", "list" and
 * "list/detail" that the pages' pushes of "list" and "detail" rely on.
 */
import type { Routes } from '@angular/router';
import { BusinessGuideDetailPage } from './business-guide-detail.page';
import { BusinessGuideListPage } from './business-guide-list.page';
import { BusinessGuidePage } from './business-guide.page';

export const guideRoutes: Routes = [
  { path: '', pathMatch: 'full', component: BusinessGuidePage },
  {
    path: 'list',
    children: [
      { path: '', pathMatch: 'full', component: BusinessGuideListPage },
      { path: 'detail', component: BusinessGuideDetailPage },
    ],
  },
];
