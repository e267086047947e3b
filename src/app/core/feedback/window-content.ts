import { ApplicationRef, type EnvironmentInjector, Injector, type ViewRef } from '@angular/core';
import { AngularDelegate } from '@ionic/angular/common';

type Content = ReturnType<AngularDelegate['create']>;

/**
 * Puts a component into a window. Ionic's own delegate would keep a component that fails when it first
 * renders: it would fail again at each change detection, and its "back" handler would stay.
 */
export function windowContent(
  kind: 'modal' | 'popover',
  environment: EnvironmentInjector,
  parent: Injector,
  own?: Injector,
): Content {
  const app = parent.get(ApplicationRef);
  let view: ViewRef | undefined;
  const watched = { attachView: (attached: ViewRef) => app.attachView((view = attached)) };
  const delegate = Injector.create({
    parent,
    providers: [
      { provide: AngularDelegate, deps: [] },
      { provide: ApplicationRef, useValue: watched },
    ],
  })
    .get(AngularDelegate)
    .create(environment, parent, kind, own);
  const attach = delegate.attachViewToDom.bind(delegate);
  delegate.attachViewToDom = async (window, ...content) => {
    try {
      return await attach(window, ...content);
    } catch (error) {
      view?.destroy();
      window.remove();
      throw error;
    }
  };
  return delegate;
}
