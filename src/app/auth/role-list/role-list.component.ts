/*
 * The parent supplies the identities and receives a choice through `choose`; the class itself
 * loads and stores nothing.
 */
import { Component, input, output } from '@angular/core';
import { CorpType } from '@app/core/constants';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DesensitizationTextComponent } from '@app/shared/ui/desensitization-text/desensitization-text.component';
import type { EmployeeRole } from '../role-http.service';

/**
 * A type without an entry gives undefined here, and `titleOf` then falls back to `corpName`.
 */
const memberships: Partial<Record<CorpType, string>> = {
  [CorpType.sk]: '澄岚个人会员',
  [CorpType.gpSk]: '公务员个人会员',
};

/** Lists the identities of the account (organisations and memberships), and marks the current one. */
@Component({
  selector: 'app-role-list',
  imports: [DesensitizationTextComponent, ThrottleClickDirective],
  templateUrl: './role-list.component.html',
  styleUrl: './role-list.component.scss',
  host: { role: 'radiogroup', 'aria-label': '身份' },
})
export class RoleListComponent {
  readonly roles = input.required<readonly EmployeeRole[]>();
  readonly choose = output<EmployeeRole>();

  protected titleOf(role: EmployeeRole): string {
    // A role of type `gpSk` is titled 公务员个人会员 even if its `corpName` says something else.
    return memberships[role.corpType] ?? role.corpName;
  }
}
