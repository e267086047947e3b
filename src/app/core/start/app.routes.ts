import { Routes } from '@angular/router';
import { AuthModule } from '@app/auth/auth.module';
import { preloadFrom } from '../navigation/preload-next-pages';
import { storedLoginGuard } from '../navigation/stored-login.guard';

export const appRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'tabs' },
  {
    path: 'tabs',
    data: preloadFrom('auth'),
    canActivate: [storedLoginGuard],
    loadChildren: () => import('@app/tabs/tabs.module').then(m => m.TabsModule),
  },
  // Not lazy-loaded: most users see the sign-in page when they first open the app.
  { path: 'auth', loadChildren: () => AuthModule },
  {
    path: 'dev-kit',
    loadChildren: () => import('@app/dev-kit/dev-kit.routes').then(m => m.devKitRoutes),
  },
];
