import { EnvironmentProviders, makeEnvironmentProviders, provideAppInitializer } from '@angular/core';
import { AngularDelegate, ConfigToken } from '@ionic/angular/common';
import { initialize, iosTransitionAnimation } from '@ionic/core/components';
import type { provideIonicAngular } from '@ionic/angular/provide';

/** Like Ionic's own provider, but without the elements of its windows, which load later. */
export function provideIonic(config: Parameters<typeof provideIonicAngular>[0]): EnvironmentProviders {
  return makeEnvironmentProviders([
    { provide: ConfigToken, useValue: config },
    provideAppInitializer(() => {
      document.documentElement.classList.add('ion-ce');
      // Otherwise Ionic loads this animation at the first page change. If that fails, the page gets no
      // `ionViewDidEnter` and the like.
      initialize({ navAnimation: iosTransitionAnimation, ...config });
    }),
    AngularDelegate,
  ]);
}
