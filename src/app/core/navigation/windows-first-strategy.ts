import { HashLocationStrategy, type LocationChangeListener, PlatformLocation } from '@angular/common';
import { Injectable, inject } from '@angular/core';
import { closingOfTopWindow } from '../feedback/top-window';
import { placeOf } from './history-place';

/** The browser's way back closes an open window, as the phone's does; the page below stays. */
@Injectable()
export class WindowsFirstStrategy extends HashLocationStrategy {
  private readonly browser = inject(PlatformLocation);
  /** Where the app is in the browser's history. The browser tells of its steps when it has made them. */
  private place = placeOf(this.browser.getState());
  private isOwnStep = false;
  /** Closes the window once the browser is back at its page. */
  private closing?: () => unknown;

  constructor() {
    super(inject(PlatformLocation));
  }

  override onPopState(listener: LocationChangeListener): void {
    super.onPopState(event => {
      if (!this.isHeldByWindow(event.type)) listener(event);
    });
  }

  override pushState(state: unknown, title: string, path: string, query: string): void {
    super.pushState(state, title, path, query);
    this.place = placeOf(state);
  }
  override replaceState(state: unknown, title: string, path: string, query: string): void {
    super.replaceState(state, title, path, query);
    this.place = placeOf(state);
  }

  override back(): void {
    this.isOwnStep = true;
    super.back();
  }
  override historyGo(steps = 0): void {
    this.isOwnStep = true;
    super.historyGo(steps);
  }

  /** Each step comes as two events, of which the first one decides. */
  private isHeldByWindow(type: string): boolean {
    const here = placeOf(this.browser.getState());
    const stepsBack = (this.place ?? 0) - (here ?? Infinity);
    if (type === 'popstate') {
      const isUsersWayBack = stepsBack > 0 && !this.isOwnStep;
      this.isOwnStep = false;
      if (isUsersWayBack) {
        this.closing ??= closingOfTopWindow();
        if (this.closing) super.historyGo(stepsBack);
      } else {
        this.closing?.();
        this.closing = undefined;
      }
    }
    if (this.closing) return true;
    this.place = here;
    return false;
  }
}
