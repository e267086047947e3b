import { ApplicationRef, type EnvironmentInjector, Injector, type ViewRef } from '@angular/core';
import { AngularDelegate } from '@ionic/angular/common';

type Content = ReturnType<AngularDelegate['create']>;

/**
 * If the component inside a modal has one of these classes, the modal gets it, too, for `_overlays.scss`. In
 * browsers before Chromium 105, style sheets can't select an element by its content.
 */
const modalClasses = ['mvr-overlay', 'mvr-sheet'];

/**
 * Returns the object through which Ionic puts a component into a modal or a popover. It removes a component
 * that fails when it first renders. Ionic's own object would keep the component, which would fail again at
 * each change detection.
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
      const element = await attach(window, ...content);
      window.classList.add(...modalClasses.filter(name => element.classList.contains(name)));
      return element;
    } catch (error) {
      view?.destroy();
      window.remove();
      throw error;
    }
  };
  return delegate;
}
