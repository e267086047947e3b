/*
 * Shows a checkbox for the consent, followed by links to the rule documents that match the flights
 * from the parent. The flights pass through `documentsFor` into a computed list, so the links
 * follow changes of the input. The consent is held in a signal that starts with the parent's
 * default; a click flips it and reports the new value to the parent. A click on a link gives the
 * document's URL to the in-app browser.
 */
import { Component, computed, inject, input, linkedSignal, output } from '@angular/core';
import { environment } from '@app/core/config/environment';
import { InAppBrowser, type BrowserTarget } from '@app/core/device/in-app-browser';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { type FlightProtocolsLimitInfo, type RuleDocument, documentsFor } from './documents';

/** The consent to the airlines' rules, with links to the documents that apply. */
@Component({
  selector: 'app-flight-rule',
  imports: [ThrottleClickDirective],
  template: `
    <button
      type="button"
      class="mvr-plain-button mvr-round"
      role="checkbox"
      [attr.aria-checked]="isAccepted()"
      (click)="accept(!isAccepted())"
    >
      阅读并接受
    </button>
    @for (document of documents(); track document.fileName) {
      <a class="mvr-places" [attr.href]="urlOf(document.filePath)" (throttleClick)="open(document)">
        《{{ document.fileName }}》
      </a>
    }
  `,
  styles: `
    :host {
      display: block;
      overflow-y: auto;
      // Shows only three and a half lines of links, so that the form above remains in view. The half line
      // shows the user that the links can be scrolled.
      max-height: 106px;
      padding: 8px 16px 0;
      color: var(--mvr-text-2);
      font-size: 12px;
      line-height: 28px;
    }
    button {
      position: relative;
      min-height: 28px;
      padding: 0;
      vertical-align: top;
    }
    // The button is only as high as a line of text, which is hard to hit with a thumb. So taps close to it
    // count, too.
    button::after {
      position: absolute;
      inset: -10px -8px -10px -16px;
      content: '';
    }
    // A mouse needs no larger area. With one, the browser would show a scrollbar beside a single line.
    @media (pointer: fine) {
      button::after {
        inset-block: 0;
      }
    }
    a {
      color: var(--mvr-primary-text);
      text-decoration: none;
    }
  `,
})
export class FlightRuleComponent {
  readonly flightProtocolsLimitInfo = input<
    FlightProtocolsLimitInfo | readonly FlightProtocolsLimitInfo[] | null
  >();
  /**
   * This value isn't emitted through `check`, so a parent that passes true has to start with the
   * same state itself.
   */
  readonly defaultChecked = input(false);
  readonly openMethod = input<BrowserTarget>('_system');
  readonly check = output<boolean>();

  private readonly browser = inject(InAppBrowser);
  /**
   * Without flights (null or undefined) there are no links, while an empty list still gives the
   * general documents. `flat` lets a single flight and a list take the same path.
   */
  protected readonly documents = computed(() => {
    const flights = this.flightProtocolsLimitInfo();
    return flights ? documentsFor([flights].flat()) : [];
  });

  /**
   * Can be set by a click, but returns to the default when the parent changes `defaultChecked`.
   */
  protected readonly isAccepted = linkedSignal(() => this.defaultChecked());

  protected accept(isAccepted: boolean): void {
    this.isAccepted.set(isAccepted);
    this.check.emit(isAccepted);
  }

  /**
   * The file names are Chinese, so they are encoded. This would also encode a slash: the files
   * have to be directly in "manual".
   */
  protected urlOf(file: string): string {
    return `${environment.fileHost}/manual/${encodeURIComponent(file)}`;
  }

  protected open({ filePath, fileName }: RuleDocument): void {
    this.browser.openDocument(this.urlOf(filePath), fileName, this.openMethod());
  }
}
