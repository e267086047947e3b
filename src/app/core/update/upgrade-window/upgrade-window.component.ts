import { Component, inject, input } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { AppStatusService } from '../../common/app-status.service';
import { InAppBrowser } from '../../device/in-app-browser';
import { closePersistentWindow } from '../persistent-window';
import { ReleaseNotesComponent } from '../release-notes.component';

/** Page where users download the latest version of the phone app. */
const downloadPage = 'https://download.travel.example/';

/** Asks the user to install a new version of the phone app. */
@Component({
  selector: 'app-upgrade-window',
  imports: [IonButton, ReleaseNotesComponent, ThrottleClickDirective],
  template: `
    <h2 class="mvr-title">澄岚商旅功能更新</h2>
    <app-release-notes areWhole [notes]="updateInfo()" />
    <div class="foot">
      <ion-button expand="block" (throttleClick)="upgrade()">立即更新</ion-button>
    </div>
  `,
  styles: `
    :host {
      display: block;
      overflow-y: auto;
      max-height: 80vh;
      padding: 20px 20px 0;
    }
    h2 {
      margin: 0 0 12px;
      text-align: center;
    }
    // Stays in view while the notes scroll.
    .foot {
      position: sticky;
      bottom: 0;
      padding: 20px 0;
      background: var(--mvr-card);
    }
  `,
})
export class UpgradeWindowComponent {
  private readonly window = inject(IonModalToken, { optional: true });
  private readonly browser = inject(InAppBrowser);
  readonly updateInfo = input<readonly string[]>([]);

  constructor() {
    // Close the window when the user leaves the app. When the user returns, `UpgradeService` checks again,
    // and reopens the window if the update is still missing.
    inject(AppStatusService)
      .onPause()
      .pipe(takeUntilDestroyed())
      .subscribe(() => closePersistentWindow(this.window));
  }

  protected upgrade(): void {
    closePersistentWindow(this.window);
    this.browser.open(downloadPage, '_system', { location: 'yes' });
  }
}
