/*
 * Connects the list of identities to `RoleService`: a fresh list is requested on opening, and a
 * choice closes the sheet before the switch starts. The service holds the list, so the sheet only
 * displays it.
 */
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import type { EmployeeRole } from '../role-http.service';
import { RoleListComponent } from '../role-list/role-list.component';
import { RoleService } from '../role.service';

/** Sheet in which the user switches to another identity of the account. */
@Component({
  selector: 'app-role-picker',
  imports: [SheetHeadComponent, RoleListComponent],
  template: `
    <app-sheet-head text="切换身份" (leave)="close()" />
    <app-role-list [roles]="roles()" (choose)="choose($event)" />
  `,
  styles: `
    app-role-list {
      max-height: 65vh;
      padding-bottom: var(--mvr-safe-bottom);
      overflow-y: auto;
      border-top: 1px solid var(--mvr-line);
    }
  `,
  host: { class: 'mvr-sheet' },
})
export class RolePickerComponent {
  private readonly service = inject(RoleService);
  protected readonly close = injectCloseWindow();
  /**
   * `getAllRoles` emits nothing until a list has loaded, so the sheet starts with an empty one.
   */
  protected readonly roles = toSignal(this.service.getAllRoles(), { initialValue: [] });

  constructor() {
    // The response arrives through `roles`. No error callback is needed, because `queryAllRoles`
    // handles failures itself.
    this.service.queryAllRoles().subscribe();
  }

  /**
   * Choosing the identity already in use only closes the sheet.
   */
  protected choose({ employeeId, chosenLastTime }: EmployeeRole): void {
    void this.close();
    // No `takeUntilDestroyed`: the switch to the other identity must continue after the sheet has closed.
    if (!chosenLastTime) this.service.chooseEmployeeRole(employeeId).subscribe();
  }
}
