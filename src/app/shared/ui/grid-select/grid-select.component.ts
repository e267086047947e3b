/*
 * Draws a list of options as buttons in equal columns and emits the tapped item itself, not its
 * text or its index, so a page gets back the same object that it passed in.
 */
import { Component, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

/** A grid of buttons for short options, such as popular cities. */
@Component({
  selector: 'app-grid-select',
  imports: [ThrottleClickDirective],
  template: `
    @for (item of list(); track $index) {
      <button type="button" (throttleClick)="select.emit(item)">{{ textOf(item) }}</button>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 8px;
    }
    button {
      min-width: 0;
      min-height: 40px;
      padding: 4px;
      border: 0;
      border-radius: 8px;
      background: var(--orvo-grid-background, var(--mvr-page));
      color: var(--mvr-text);
      font: inherit;
      font-size: 14px;
      line-height: 1.25;
      overflow-wrap: anywhere;
      text-wrap: balance;
    }
    button:active {
      background: var(--mvr-primary-soft);
    }
  `,
  host: { '[style.grid-template-columns]': '"repeat(" + column() + ", minmax(0, 1fr))"' },
})
export class GridSelectComponent<Item extends string | object> {
  readonly list = input<readonly Item[]>([]);
  /**
   * The host binding turns 4 into `repeat(4, minmax(0, 1fr))`. The minimum of 0 lets a column
   * become narrower than its longest word, so that the columns stay equally wide.
   */
  readonly column = input(4);
  readonly select = output<Item>();

  protected textOf(item: string | { value?: string }): string {
    // An object without `value` gives a button without text, and a tap on it still emits the
    // object.
    return typeof item === 'string' ? item : (item.value ?? '');
  }
}
