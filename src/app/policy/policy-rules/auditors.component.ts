import { Component, computed, input } from '@angular/core';
import type { PolicyPerson } from '../records';
import { NameUtils } from '@app/shared/format/names/name-utils';

const names = (people: readonly PolicyPerson[] | undefined): string =>
  (people ?? []).map(person => NameUtils.getName(person)).join(',');

/** The names of the people who approve a request first, and of those who approve it second. */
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
  /** Whether to show the second approvers. By default they are shown if there are any. */
  readonly showSecond = input<boolean>();

  protected readonly hasSecondStep = computed(() => this.showSecond() ?? !!this.second()?.length);
  protected readonly firstNames = computed(() => names(this.first()));
  protected readonly secondNames = computed(() => names(this.second()));
}
