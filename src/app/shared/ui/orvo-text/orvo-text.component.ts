import { Component, booleanAttribute, computed, input } from '@angular/core';
import { fitText } from './fit-text';

// Estimates how many px wide the text is in the app's font. Measures it in the font Times instead, 1 px
// larger: the result is about the same.
function measureText(text: string, fontSize: number): number {
  const pen = document.createElement('canvas').getContext('2d');
  if (!pen) return 0;
  pen.font = `${fontSize + 1}px Times`;
  return pen.measureText(text).width;
}

/**
 * A label that shortens or shrinks its text to fit a fixed size. Pages set its look with the CSS variables
 * `--orvo-text-color`, `-border`, `-radius` and `-background`.
 */
@Component({
  selector: 'app-orvo-text',
  template: `{{ fitted().text }}`,
  styles: `
    :host {
      display: flex;
      align-items: center;
      justify-content: center;
      box-sizing: border-box;
      overflow: hidden;
      border: var(--orvo-text-border, 0);
      border-radius: var(--orvo-text-radius, 0);
      background: var(--orvo-text-background, none);
      color: var(--orvo-text-color, inherit);
      line-height: 1.2;
      text-align: center;
      text-wrap: balance;
      overflow-wrap: anywhere;
    }
  `,
  host: {
    '[style.height.px]': 'maxHeight()',
    '[style.padding.px]': 'padding()',
    '[style.font-size.px]': 'fitted().fontSize',
  },
})
export class OrvoTextComponent {
  readonly words = input('');
  readonly maxHeight = input(0);
  readonly maxWidth = input(0);
  readonly padding = input(5);
  readonly lines = input(2);
  readonly fontSize = input(12);
  readonly scaleFontSize = input(false, { transform: booleanAttribute });

  protected readonly fitted = computed(() =>
    fitText(
      {
        words: this.words() ?? '',
        maxWidth: this.maxWidth(),
        padding: this.padding(),
        lines: this.lines(),
        fontSize: this.fontSize(),
        scaleFontSize: this.scaleFontSize(),
      },
      measureText,
    ),
  );
}
