import { Component, booleanAttribute, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

/**
 * A button that switches a name field between Chinese and English. Its icon shows the language to switch to.
 */
@Component({
  selector: 'app-name-language',
  imports: [ThrottleClickDirective],
  template: `
    <button
      type="button"
      class="mvr-plain-button"
      [attr.aria-label]="isChinese() ? '改填英文姓名' : '改填中文姓名'"
      [disabled]="disabled()"
      (throttleClick)="changeLanguage.emit(!isChinese())"
    >
      <img [src]="'assets/icon/hotel/' + (isChinese() ? 'en' : 'cn') + '.svg'" alt="" />
    </button>
  `,
  styles: `
    :host {
      flex: none;
      margin-right: -10px;
    }
    button {
      display: block;
      width: 44px;
      padding: 10px;
    }
    img {
      display: block;
    }
  `,
})
export class NameLanguageComponent {
  readonly isChinese = input.required({ transform: booleanAttribute });
  readonly disabled = input(false, { transform: booleanAttribute });
  /** Emits true if the user switches to a Chinese name, false for an English one. */
  readonly changeLanguage = output<boolean>();
}
