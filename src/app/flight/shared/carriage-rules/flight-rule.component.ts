import { Component, computed, inject, input, output } from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { environment } from '@app/core/config/environment';
import { InAppBrowser, type BrowserTarget } from '@app/core/device/in-app-browser';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { type FlightProtocolsLimitInfo, documentsFor } from './documents';

/** The consent to the airlines' rules, with the documents that apply. */
@Component({
  selector: 'app-flight-rule',
  imports: [IonCheckbox, ThrottleClickDirective],
  template: `
    <ion-checkbox
      labelPlacement="end"
      justify="start"
      [checked]="defaultChecked()"
      (ionChange)="check.emit($event.detail.checked)"
    >
      阅读并接受
    </ion-checkbox>
    @for (document of documents(); track document.fileName) {
      <a [attr.href]="addressOf(document.filePath)" (throttleClick)="open(document.filePath)">
        《{{ document.fileName }}》
      </a>
    }
  `,
  styles: `
    :host {
      display: block;
      overflow-y: auto;
      max-height: 88px;
      padding: 4px 12px;
      color: var(--mvr-text-2);
      font-size: 12px;
    }
    ion-checkbox {
      min-height: 32px;
      vertical-align: middle;
    }
    a {
      display: inline-block;
      padding: 4px 0;
      color: var(--mvr-primary-text);
      text-decoration: none;
    }
  `,
})
export class FlightRuleComponent {
  readonly flightProtocolsLimitInfo = input<
    FlightProtocolsLimitInfo | readonly FlightProtocolsLimitInfo[] | null
  >();
  readonly defaultChecked = input(false);
  readonly openMethod = input<BrowserTarget>('_system');
  readonly check = output<boolean>();

  private readonly browser = inject(InAppBrowser);
  protected readonly documents = computed(() => {
    const flights = this.flightProtocolsLimitInfo();
    return flights ? documentsFor([flights].flat()) : [];
  });

  protected addressOf(file: string): string {
    return `${environment.fileHost}/manual/${encodeURIComponent(file)}`;
  }

  protected open(file: string): void {
    this.browser.open(this.addressOf(file), this.openMethod());
  }
}
