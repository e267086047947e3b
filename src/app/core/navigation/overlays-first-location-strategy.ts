import { HashLocationStrategy, type LocationChangeListener, PlatformLocation } from '@angular/common';
import { Injectable, inject } from '@angular/core';
import { CompanyService } from '../common/company.service';
import { findBackHandler } from '../feedback/top-window';
import { placeOf } from './history-place';

/**
 * Lets "back" and "forward" in the browser first close an open alert or modal, like the phone's back button.
 * The page below stays. Also hides the URL parameter `company` (see `CompanyService`) from the router.
 *
 * Acts before Angular and Ionic, see "Going back" in docs/screens.md.
 */
@Injectable()
export class OverlaysFirstLocationStrategy extends HashLocationStrategy {
  private readonly browser = inject(PlatformLocation);
  private readonly company = inject(CompanyService);
  /** Position of the shown page in the browser's history. */
  private place = placeOf(this.browser.getState());
  private isOwnStep = false;
  /**
   * Set if the user went back or forward while an alert or modal was open. The browser has then changed the
   * URL, but the user should stay on the page. So this class first restores the URL, and then calls this
   * function, which closes the alert or modal.
   */
  private backHandler?: () => unknown;

  constructor() {
    super(inject(PlatformLocation));
  }

  override onPopState(listener: LocationChangeListener): void {
    super.onPopState(event => {
      if (!this.isHeldByWindow(event.type)) listener(event);
    });
  }

  override path(includeHash?: boolean): string {
    return this.company.takeOutOf(super.path(includeHash));
  }
  override prepareExternalUrl(internal: string): string {
    return super.prepareExternalUrl(this.company.addTo(internal));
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

  /**
   * Whether this step through the browser's history only closes an alert or modal. The router must not see
   * such a step. The browser sends two events for each step. The first one, "popstate", decides for both.
   */
  private isHeldByWindow(type: string): boolean {
    if (type !== 'popstate') return !!this.backHandler;
    const here = placeOf(this.browser.getState());
    const { backHandler, isOwnStep } = this;
    this.isOwnStep = false;
    // Undefined if the user has typed a new URL: the router then opens it.
    const stepsAway = here === undefined || this.place === undefined ? undefined : here - this.place;
    if (backHandler && stepsAway === 0) {
      this.backHandler = undefined;
      // `historyGo` (below) has undone the user's step back. Now close the open alert or modal.
      backHandler();
      return true;
    }
    if (!isOwnStep && stepsAway) this.backHandler = backHandler ?? findBackHandler();
    else this.backHandler = undefined;
    if (this.backHandler && stepsAway) {
      super.historyGo(-stepsAway);
      return true;
    }
    this.place = here;
    return false;
  }
}
