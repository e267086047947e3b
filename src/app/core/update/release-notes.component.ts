import { Component, booleanAttribute, input } from '@angular/core';
import { builtInServiceNumber } from '../common/service-number';

/** Changes in a new version, and the number to call if the update fails. */
@Component({
  selector: 'app-release-notes',
  template: `
    <ul>
      @for (note of notes(); track $index) {
        <li [class.mvr-ellipsis]="!areWhole()">{{ note }}</li>
      }
    </ul>
    <p class="mvr-note">
      如升级遇到问题请联系客服：<span class="mvr-nowrap">{{ serviceNumber }}</span>
    </p>
  `,
  styles: `
    ul {
      margin: 0 0 12px;
      padding: 0;
      list-style: none;
      line-height: 1.8;
    }
    li:not(.mvr-ellipsis) {
      margin-bottom: 8px;
      line-height: 1.5;
      overflow-wrap: anywhere;
    }
    p {
      margin: 0;
    }
  `,
})
export class ReleaseNotesComponent {
  readonly notes = input.required<readonly string[]>();
  /** Whether long notes have several lines. Otherwise, each note has one line, and its end may be cut off. */
  readonly areWhole = input(false, { transform: booleanAttribute });
  protected readonly serviceNumber = builtInServiceNumber;
}
