import { EnvironmentProviders, makeEnvironmentProviders, provideAppInitializer } from '@angular/core';
import { AngularDelegate, ConfigToken } from '@ionic/angular/common';
import { initialize, iosTransitionAnimation } from '@ionic/core/components';
import type { provideIonicAngular } from '@ionic/angular/provide';

/** Like Ionic's own provider, but without the code of alerts, toasts and modals, which loads later. */
export function provideIonic(config: Parameters<typeof provideIonicAngular>[0]): EnvironmentProviders {
  return makeEnvironmentProviders([
    { provide: ConfigToken, useValue: config },
    provideAppInitializer(() => {
      document.documentElement.classList.add('ion-ce');
      // Set the animation of page changes here, so that it is part of the start. Ionic would load it at the
      // first page change. If that failed, the page would get no events such as `ionViewDidEnter`.
      initialize({ navAnimation: iosTransitionAnimation, ...config });
    }),
    AngularDelegate,
  ]);
}
