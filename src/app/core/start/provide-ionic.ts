import { EnvironmentProviders, makeEnvironmentProviders, provideAppInitializer } from '@angular/core';
import { AngularDelegate, ConfigToken } from '@ionic/angular/common';
import { initialize, iosTransitionAnimation } from '@ionic/core/components';
import type { provideIonicAngular } from '@ionic/angular/provide';

/** What the framework's own provider does, without the elements of its windows, which load later. */
export function provideIonic(config: Parameters<typeof provideIonicAngular>[0]): EnvironmentProviders {
  return makeEnvironmentProviders([
    { provide: ConfigToken, useValue: config },
    provideAppInitializer(() => {
      document.documentElement.classList.add('ion-ce');
      // The framework would load it at the first step to another page, which is never told of its entry without it.
      initialize({ navAnimation: iosTransitionAnimation, ...config });
    }),
    AngularDelegate,
  ]);
}
