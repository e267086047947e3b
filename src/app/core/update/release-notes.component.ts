import { Component, input } from '@angular/core';
import { builtInServiceNumber } from '../common/service-number';

/** Changes in a new version, and the number to call if the update fails. */
@Component({
  selector: 'app-release-notes',
  template: `
    <ul>
      @for (note of notes(); track $index) {
        <li class="mvr-ellipsis">{{ note }}</li>
      }
    </ul>
    <p class="mvr-note">如升级遇到问题请联系客服：{{ serviceNumber }}</p>
  `,
  styles: `
    ul {
      margin: 0 0 12px;
      padding: 0;
      list-style: none;
      line-height: 1.8;
    }
    p {
      margin: 0;
    }
  `,
})
export class ReleaseNotesComponent {
  readonly notes = input.required<readonly string[]>();
  protected readonly serviceNumber = builtInServiceNumber;
}
