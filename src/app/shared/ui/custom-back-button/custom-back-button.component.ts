/*
 * Shows a back button and decides at each tap where it leads. The inputs are read at the time of
 * the tap, so the page can change them until then. Navigation goes through `RouterService`, unless
 * the page takes over and listens to `backClick`.
 */
import { Component, booleanAttribute, inject, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronBackOutline } from 'ionicons/icons';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

@Component({
  selector: 'app-custom-back-button',
  imports: [IonButton, IonButtons, IonIcon, ThrottleClickDirective],
  template: `
    <ion-buttons>
      <ion-button
        mode="ios"
        aria-label="返回"
        [color]="backColor()"
        [class.large]="largeClickArea()"
        (throttleClick)="goBack()"
      >
        <ion-icon slot="icon-only" aria-hidden="true" [name]="backIcon()" />
      </ion-button>
    </ion-buttons>
  `,
  styles: `
    ion-button {
      min-width: 44px;
    }
    ion-button.large {
      --padding-end: 40px;
    }
  `,
  host: { slot: 'start' },
})
export class CustomBackButtonComponent {
  private readonly router = inject(RouterService);

  /**
   * This component registers only the default icon. A page that sets another name has to make sure
   * that icon is registered.
   */
  readonly backIcon = input('chevron-back-outline');
  readonly backColor = input('white');
  readonly backUrl = input<string | null>();
  readonly backMode = input<string | null>('normal');
  readonly backToPage = input<string | null>('');
  readonly largeClickArea = input(false, { transform: booleanAttribute });
  /**
   * With false, the button does not navigate and the page has to act on `backClick`.
   */
  readonly defaultBack = input(true, { transform: booleanAttribute });
  /** Has no effect: the button shows only an icon. The input stays because other code may set it. */
  readonly backText = input<string | null>();
  readonly backClick = output<void>();

  constructor() {
    addIcons({ chevronBackOutline });
  }

  /**
   * The first match wins: `backClick`, then `backToPage`, then `backUrl`, then a plain step back.
   * With both `backToPage` and `backUrl` set, the URL is ignored. Empty strings and null count as
   * not set. `backMode` matters only for the last case, where any value but `force` gives false.
   */
  protected goBack(): void {
    const segment = this.backToPage();
    const url = this.backUrl();
    if (!this.defaultBack()) this.backClick.emit();
    else if (segment) void this.router.backToPath(segment);
    else if (url) void this.router.navigateBack(url);
    else void this.router.back(this.backMode() === 'force');
  }
}
