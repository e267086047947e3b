import { EnvironmentProviders, makeEnvironmentProviders } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { Subject } from 'rxjs';

type Step = ['forward' | 'back' | 'root', string, unknown?];

/** Replaces the app's navigation in tests. It only records each navigation in `steps` and updates `url`. */
export class FakeNavigation {
  readonly steps: Step[] = [];
  readonly events = new Subject<unknown>();
  /**
   * How often the tested code has called `initialNavigation`, which opens the page of the browser's address.
   */
  initialNavigations = 0;

  constructor(public url = '/') {}

  readonly go = (direction: Step[0]) => async (url: string, options?: unknown) => {
    this.steps.push(options === undefined ? [direction, url] : [direction, url, options]);
    this.url = url;
    return true;
  };
}

export function provideNavigation(navigation: FakeNavigation): EnvironmentProviders {
  const router = {
    events: navigation.events,
    initialNavigation: () => navigation.initialNavigations++,
    get url() {
      return navigation.url;
    },
  };
  const stack = {
    navigateForward: navigation.go('forward'),
    navigateBack: navigation.go('back'),
    navigateRoot: navigation.go('root'),
  };
  return makeEnvironmentProviders([
    { provide: Router, useValue: router },
    { provide: NavController, useValue: stack },
  ]);
}

/** Replaces `UnpaidOrderLeaveService` in tests. Opens the next page without overlays and alerts. */
export const passThroughLeave = {
  leaveWithoutConfirm: (way: () => Promise<boolean>): Promise<boolean> => way(),
  showOutcome: (way: () => Promise<boolean>): Promise<boolean> => way(),
  showUnknownPayment: async (): Promise<void> => undefined,
};
