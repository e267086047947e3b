import { Routes } from '@angular/router';
import { AuthModule } from '@app/auth/auth.module';
import { preloadFrom } from '../navigation/preload-next-pages';
import { storedLoginGuard } from '../navigation/stored-login.guard';

export const appRoutes: Routes = [
  // What the router makes of an address that it can't read.
  { path: '', pathMatch: 'full', redirectTo: 'tabs' },
  {
    path: 'tabs',
    data: preloadFrom('auth'),
    canActivate: [storedLoginGuard],
    loadChildren: () => import('@app/tabs/tabs.module').then(m => m.TabsModule),
  },
  // Comes with the start, as does the sign-in page: what most first starts show.
  { path: 'auth', loadChildren: () => AuthModule },
  {
    path: 'dev-kit',
    loadChildren: () => import('@app/dev-kit/dev-kit.routes').then(m => m.devKitRoutes),
  },
];
