/*
 * Checks how windows are cleaned up when their content fails and when the user changes. The first
 * test attaches a component that throws while it renders, then looks at the element, at change
 * detection and at the "back" handlers. The second puts two modals into the page and closes them
 * all at once.
 */
import { ApplicationRef, Component, EnvironmentInjector, Injector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ConfigToken } from '@ionic/angular/common';
import { closeOnBackButton } from './close-on-back-button';
import { findBackHandler, closeAllWindows, keepOnUserChange } from './top-window';
import { windowContent } from './window-content';

@Component({ template: '{{ fail() }}' })
class BrokenWindow {
  constructor() {
    // Registered before the template fails, so that there is a handler to clean up.
    closeOnBackButton(
      () => true,
      () => undefined,
    );
  }
  protected fail(): never {
    throw new Error('broken');
  }
}

it('a window whose content fails is removed together with its "back" handler', async () => {
  TestBed.configureTestingModule({ providers: [{ provide: ConfigToken, useValue: {} }] });
  const [environment, injector] = [TestBed.inject(EnvironmentInjector), TestBed.inject(Injector)];
  const window = document.createElement('ion-modal');
  document.body.append(window);
  const content = windowContent('modal', environment, injector);
  await expect(content.attachViewToDom(window, BrokenWindow)).rejects.toThrow('broken');
  expect(window.isConnected).toBe(false);
  // A view still attached to the application would render here again and throw "broken" once more.
  expect(() => TestBed.inject(ApplicationRef).tick()).not.toThrow();
  expect(findBackHandler()).toBeUndefined();
});

it('when the user changes, windows about the app stay open and all others close', () => {
  const open = (isOfNobody: boolean) => {
    const window = document.body.appendChild(document.createElement('ion-modal'));
    window.toggleAttribute(keepOnUserChange, isOfNobody);
    // This `dismiss` only records the call and leaves the element in the page, so the test removes
    // both itself.
    return Object.assign(window, { dismiss: vi.fn(async () => true) });
  };
  const [update, form] = [open(true), open(false)];
  closeAllWindows();
  expect(form.dismiss).toHaveBeenCalled();
  expect(update.dismiss).not.toHaveBeenCalled();
  for (const window of [update, form]) window.remove();
});
