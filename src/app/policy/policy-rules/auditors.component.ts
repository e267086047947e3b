import { Component, computed, input } from '@angular/core';
import type { PolicyPerson } from '../records';
import { NameUtils } from '@app/shared/format/names/name-utils';

const names = (people: readonly PolicyPerson[] | undefined): string =>
  (people ?? []).map(person => NameUtils.getName(person)).join(',');

/**
 * Shows the names of people, such as those who approve a travel approval. If two steps are needed, the people
 * of the second step follow after an arrow.
 */
@Component({
  selector: 'app-auditors',
  template: `{{ label() }}{{ firstNames() }}
    @if (hasSecondStep()) {
      <img src="assets/imgs/flight/process.png" alt="然后" />
      {{ secondNames() }}
    }`,
  styles: `
    :host {
      display: block;
      line-height: 1.7;
    }
    img {
      width: 20px;
      margin: 0 4px;
      vertical-align: middle;
    }
  `,
})
export class AuditorsComponent {
  readonly label = input('');
  readonly first = input<readonly PolicyPerson[]>();
  readonly second = input<readonly PolicyPerson[]>();
  /** Whether to show a second step of approval. By default, only if `second` contains people. */
  readonly showSecond = input<boolean>();

  protected readonly hasSecondStep = computed(() => this.showSecond() ?? !!this.second()?.length);
  protected readonly firstNames = computed(() => names(this.first()));
  protected readonly secondNames = computed(() => names(this.second()));
}
