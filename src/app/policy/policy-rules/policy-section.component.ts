/*
 * Draws a card with an icon and a title in its heading, and shows whatever the parent puts between
 * its tags below that heading, without knowing what it is.
 */
import { Component, input } from '@angular/core';

@Component({
  selector: 'app-policy-section',
  template: `
    <h2><img [src]="'assets/icon/flight/' + icon() + '.svg'" alt="" />{{ title() }}</h2>
    <ng-content />
  `,
  styles: `
    h2 {
      display: flex;
      align-items: center;
      gap: 8px;
      margin: 0 0 12px;
    }
    img {
      width: 22px;
      height: 22px;
    }
  `,
  host: { class: 'mvr-card', style: 'display: block' },
})
export class PolicySectionComponent {
  readonly title = input.required<string>();
  /** The file name of an icon in assets/icon/flight. */
  readonly icon = input.required<string>();
}
