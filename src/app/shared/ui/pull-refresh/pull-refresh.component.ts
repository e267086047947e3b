import { Component, effect, input, output, signal } from '@angular/core';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { defineCustomElement } from '@ionic/core/components/ion-refresher.js';
import { addIcons } from 'ionicons';
import { chevronDownCircleOutline } from 'ionicons/icons';
import { RefresherConfig } from '@app/core/constants';

/**
 * `<ion-refresher (pulled)="onRefresh()" />`, first in the content of a page. By default it closes at once,
 * for pages that show their loading themselves. With `[complete]="record.complete()"` it stays open until the
 * response arrives.
 */
@Component({
  // Extends the framework's own element, which looks for the content around it.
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
    'pull-max': '140',
    '[attr.pull-min]': 'pullMin()',
    '(ionRefresh)': 'refresh($event)',
  },
})
export class PullRefreshComponent {
  /** How far to pull, in px. */
  readonly pullMin = input(140);
  readonly complete = input(true);
  readonly refreshingText = input<string>(RefresherConfig.refreshingText);
  readonly pulled = output<void>();
  private readonly open = signal<HTMLIonRefresherElement | undefined>(undefined);
  protected readonly texts = RefresherConfig;

  constructor() {
    defineCustomElement();
    addIcons({ chevronDownCircleOutline });
    effect(() => {
      const open = this.open();
      if (!open || !this.complete()) return;
      void open.complete();
      // The next pull sets the same element, which would otherwise be no change.
      this.open.set(undefined);
    });
  }

  protected refresh({ target }: Event): void {
    this.pulled.emit();
    this.open.set(target as HTMLIonRefresherElement);
  }
}
