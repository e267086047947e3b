import { Component, input } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

export interface ListFootButton {
  /**
   * The name of the button's two images in `assets/icon/filter`: one for the active state, one for the
   * inactive.
   */
  icon: string;
  label: string;
  isActive: boolean;
  tap: () => void;
}

/**
 * The footer of a result list, with buttons for sorting and filtering. Each button has two images, for the
 * active and the inactive state. Both are always loaded, because slow phones would show the new image too
 * late after a tap.
 */
@Component({
  selector: 'app-list-foot',
  imports: [ThrottleClickDirective],
  template: `
    @for (button of buttons(); track button.icon) {
      <button
        type="button"
        [class.active]="button.isActive"
        [throttleTime]="0"
        (throttleClick)="button.tap()"
      >
        <img [src]="'assets/icon/filter/' + button.icon + '.png'" alt="" [hidden]="button.isActive" />
        <img [src]="'assets/icon/filter/' + button.icon + '-active.png'" alt="" [hidden]="!button.isActive" />
        {{ button.label }}
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      padding-bottom: var(--mvr-safe-bottom);
      background: var(--mvr-card);
    }
    button {
      display: flex;
      flex: 1;
      flex-direction: column;
      align-items: center;
      justify-content: center;
      gap: 2px;
      height: 52px;
      border: 0;
      background: none;
      color: var(--mvr-text-2);
      font: inherit;
      font-size: 12px;

      &:focus-visible {
        outline-offset: -2px;
      }
    }
    .active {
      color: var(--mvr-primary-text);
      font-weight: 500;
    }
    img {
      width: 22px;
      height: 22px;
    }
  `,
})
export class ListFootComponent {
  readonly buttons = input.required<readonly ListFootButton[]>();
}
