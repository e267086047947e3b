/*
 * Takes its texts and colours as inputs and offers the template a function that closes the sheet.
 */
import { Component, input } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { injectCloseWindow } from '../alert-window/close-window';

/** A sheet that shows a long text. */
@Component({
  selector: 'app-common-message-window',
  imports: [ThrottleClickDirective],
  templateUrl: './common-message-window.component.html',
  styleUrl: './common-message-window.component.scss',
  host: { class: 'mvr-sheet' },
})
export class CommonMessageWindowComponent {
  readonly title = input('标题');
  readonly subTitle = input<string>();
  readonly titleColor = input('lightblack');
  readonly subTitleColor = input('lightblack');
  readonly content = input('');
  protected readonly close = injectCloseWindow();

  /**
   * Takes the name of a theme colour, not a CSS colour: `lightblack` becomes
   * `var(--ion-color-lightblack)`. The theme has to define that variable.
   */
  protected themeColor(name: string): string {
    return `var(--ion-color-${name})`;
  }
}
