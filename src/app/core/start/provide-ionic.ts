import { EnvironmentProviders, makeEnvironmentProviders, provideAppInitializer } from '@angular/core';
import { AngularDelegate, ConfigToken } from '@ionic/angular/common';
import { createAnimation, initialize, iosTransitionAnimation } from '@ionic/core/components';
import type { AnimationBuilder } from '@ionic/core/components';
import type { provideIonicAngular } from '@ionic/angular/provide';

/*
 * Pages and sheets take no taps while they move. With Ionic's own animations, they stop moving visibly long
 * before they take taps again.
 */
const changePage: AnimationBuilder = (outlet, options) =>
  iosTransitionAnimation(outlet, options).duration(340);

/** Moves a modal or action sheet out at the foot of the screen. */
const closeSheet: AnimationBuilder = (overlay: HTMLElement) => {
  const parts = overlay.shadowRoot ?? overlay;
  const backdrop = createAnimation()
    .addElement(parts.querySelector('ion-backdrop')!)
    .fromTo('opacity', 'var(--backdrop-opacity)', 0);
  const sheet = createAnimation()
    .addElement(parts.querySelectorAll('.modal-wrapper, .modal-shadow, .action-sheet-wrapper'))
    .fromTo('transform', 'translateY(0)', 'translateY(100vh)');
  return createAnimation().easing('ease-in').duration(220).addAnimation([backdrop, sheet]);
};

/** Like Ionic's own provider, but without the code of alerts, toasts and modals, which loads later. */
export function provideIonic(config: Parameters<typeof provideIonicAngular>[0]): EnvironmentProviders {
  return makeEnvironmentProviders([
    { provide: ConfigToken, useValue: config },
    provideAppInitializer(() => {
      document.documentElement.classList.add('ion-ce');
      // Set the animation of page changes here, so that it is part of the start. Ionic would load it at the
      // first page change. If that failed, the page would get no events such as `ionViewDidEnter`.
      initialize({
        navAnimation: changePage,
        modalLeave: closeSheet,
        actionSheetLeave: closeSheet,
        ...config,
      });
    }),
    AngularDelegate,
  ]);
}
