import { ChangeDetectionStrategy, Component, output, viewChild } from '@angular/core';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { removeLogo } from '@app/core/start/start-logo';

/**
 * Shows the page of the selected tab above the tab bar. Each tab has its own page history. Replaces Ionic's
 * `ion-tabs`, which would load all Ionic elements before the home page appears.
 */
@Component({
  selector: 'ion-tabs',
  imports: [IonRouterOutlet],
  template: `
    <div>
      <ion-router-outlet tabs="true" (stackWillChange)="reportTab($event)" (stackDidChange)="removeLogo()" />
    </div>
    <ng-content />
  `,
  styles: `
    :host {
      position: absolute;
      inset: 0;
      display: flex;
      flex-direction: column;
      contain: layout size style;
    }

    div {
      position: relative;
      flex: 1;
      contain: layout size style;
    }
  `,
  // `Eager`: Angular checks this component in every change detection. If it skipped this component, it would
  // also skip the pages inside, and they wouldn't update.
  changeDetection: ChangeDetectionStrategy.Eager,
})
export class TabStacksComponent {
  readonly outlet = viewChild.required(IonRouterOutlet);
  readonly tabChange = output<string>();
  protected readonly removeLogo = removeLogo;

  protected reportTab({
    enteringView,
    tabSwitch,
  }: {
    enteringView: { stackId?: string };
    tabSwitch: boolean;
  }) {
    if (tabSwitch && enteringView.stackId) this.tabChange.emit(enteringView.stackId);
  }
}
