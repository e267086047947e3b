import { ChangeDetectionStrategy, Component, output, viewChild } from '@angular/core';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { removeLogo } from '@app/core/start/first-moment';

/**
 * The pages of the tabs above the tab bar. Each tab has its own page stack. Replaces Ionic's component of
 * this name, which would load all of Ionic's elements before the home tab shows.
 */
@Component({
  selector: 'ion-tabs',
  imports: [IonRouterOutlet],
  template: `
    <div>
      <ion-router-outlet tabs="true" (stackWillChange)="tellTab($event)" (stackDidChange)="removeLogo()" />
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
  // Pages below update only if this component is checked in each change detection.
  changeDetection: ChangeDetectionStrategy.Eager,
})
export class TabStacksComponent {
  readonly outlet = viewChild.required(IonRouterOutlet);
  readonly tabChange = output<string>();
  protected readonly removeLogo = removeLogo;

  protected tellTab({ enteringView, tabSwitch }: { enteringView: { stackId?: string }; tabSwitch: boolean }) {
    if (tabSwitch && enteringView.stackId) this.tabChange.emit(enteringView.stackId);
  }
}
