import { HashLocationStrategy, type LocationChangeListener, PlatformLocation } from '@angular/common';
import { Injectable, inject } from '@angular/core';
import { CompanyService } from '../common/company.service';
import { findBackHandler } from '../feedback/top-window';
import { placeOf } from './history-place';

/**
 * The browser's ways back and forward reach an open window first, as the phone's key does; the page below stays. The
 * co-branded edition stands in the browser's addresses alone: the router would take it for another page.
 */
@Injectable()
export class OverlaysFirstLocationStrategy extends HashLocationStrategy {
  private readonly browser = inject(PlatformLocation);
  private readonly company = inject(CompanyService);
  /** Where the app is in the browser's history. The browser tells of its steps when it has made them. */
  private place = placeOf(this.browser.getState());
  private isOwnStep = false;
  /** Given once the browser is back at the page. */
  private answer?: () => unknown;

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

  /** Each step comes as two events, of which the first one decides. */
  private isHeldByWindow(type: string): boolean {
    if (type !== 'popstate') return !!this.answer;
    const here = placeOf(this.browser.getState());
    const { answer, isOwnStep } = this;
    this.isOwnStep = false;
    // An address that was typed or linked has no place yet.
    const stepsAway = here === undefined || this.place === undefined ? undefined : here - this.place;
    if (answer && stepsAway === 0) {
      this.answer = undefined;
      // The router has not heard of the step. Told now, it would drop the way that the answer leads.
      answer();
      return true;
    }
    if (!isOwnStep && stepsAway) this.answer = answer ?? findBackHandler();
    else this.answer = undefined;
    if (this.answer && stepsAway) {
      super.historyGo(-stepsAway);
      return true;
    }
    this.place = here;
    return false;
  }
}
