import { Component, effect, input, output, signal } from '@angular/core';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { defineCustomElement } from '@ionic/core/components/ion-refresher.js';
import { addIcons } from 'ionicons';
import { chevronDownCircleOutline } from 'ionicons/icons';
import { RefresherConfig } from '@app/core/constants';

/**
 * Lets the user refresh a page by pulling it down. Must be the first element in the page's `ion-content`:
 * `<ion-refresher (pulled)="onRefresh()" />`. By default its spinner disappears immediately, for pages that
 * show their own. With `[complete]="record.complete()"` it stays until the response arrives.
 */
@Component({
  // Has the name of Ionic's refresher, so that Ionic finds it in the content of the page.
  selector: 'ion-refresher[pulled]',
  imports: [IonRefresherContent],
  template: `
    <ion-refresher-content
      [pullingIcon]="texts.pullingIcon"
      [pullingText]="texts.pullingText"
      [refreshingSpinner]="texts.refreshingSpinner"
      [refreshingText]="refreshingText()"
    />
  `,
  host: {
    slot: 'fixed',
    // Ionic refreshes as soon as the finger has passed this distance. Without a limit, it waits until the
    // finger lifts, so the user can still push the page up again.
    'pull-max': 'Infinity',
    '[attr.pull-min]': 'pullMin()',
    '[attr.disabled]': 'isDisabled',
    '(ionRefresh)': 'refresh($event)',
  },
})
export class PullRefreshComponent {
  /** How far the user must pull the page down, in px. */
  readonly pullMin = input(140);
  readonly complete = input(true);
  readonly refreshingText = input<string>(RefresherConfig.refreshingText);
  readonly pulled = output<void>();
  private readonly open = signal<HTMLIonRefresherElement | undefined>(undefined);
  protected readonly texts = RefresherConfig;
  /** On computers without a touch screen, marking text with the mouse would pull the page down. */
  protected readonly isDisabled = !matchMedia('(any-pointer: coarse)').matches || null;

  constructor() {
    defineCustomElement();
    addIcons({ chevronDownCircleOutline });
    effect(() => {
      const open = this.open();
      if (!open || !this.complete()) return;
      void open.complete();
      // Empty the signal. Otherwise it wouldn't change when the user pulls again, and the spinner would stay.
      this.open.set(undefined);
    });
  }

  protected refresh({ target }: Event): void {
    this.pulled.emit();
    this.open.set(target as HTMLIonRefresherElement);
  }
}
