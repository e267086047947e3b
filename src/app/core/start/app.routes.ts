import { Routes } from '@angular/router';
import { storedLoginGuard } from '../navigation/stored-login.guard';

export const appRoutes: Routes = [
  {
    path: 'tabs',
    canActivate: [storedLoginGuard],
    loadChildren: () => import('@app/tabs/tabs.module').then(m => m.TabsModule),
  },
  { path: 'auth', loadChildren: () => import('@app/auth/auth.module').then(m => m.AuthModule) },
  {
    path: 'dev-kit',
    loadChildren: () => import('@app/shared/ui/dev-kit/dev-kit.routes').then(m => m.devKitRoutes),
  },
];
