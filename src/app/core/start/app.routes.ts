import { Routes } from '@angular/router';

export const appRoutes: Routes = [
  { path: 'tabs', loadChildren: () => import('@app/tabs/tabs.module').then(m => m.TabsModule) },
  { path: 'auth', loadChildren: () => import('@app/auth/auth.module').then(m => m.AuthModule) },
  {
    path: 'dev-kit',
    loadChildren: () => import('@app/shared/ui/dev-kit/dev-kit.routes').then(m => m.devKitRoutes),
  },
];
