import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import type { EmployeeRole } from '../role-http.service';
import { RoleListComponent } from '../role-list/role-list.component';
import { RoleService } from '../role.service';

/** The sheet in which the user changes the identity. */
@Component({
  selector: 'app-role-picker',
  imports: [RoleListComponent, ThrottleClickDirective],
  template: `
    <header>
      <h2 class="mvr-title">切换身份</h2>
      <button class="mvr-close" type="button" aria-label="关闭" (throttleClick)="close()">
        <img src="assets/icon/common/close.svg" alt="" />
      </button>
    </header>
    <app-role-list [roles]="roles()" (choose)="choose($event)" />
  `,
  styles: `
    h2 {
      margin: 0;
      padding: 14px 56px;
      text-align: center;
    }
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
  protected readonly roles = toSignal(this.service.getAllRoles(), { initialValue: [] });

  constructor() {
    this.service.queryAllRoles().subscribe();
  }

  protected choose({ employeeId, chosenLastTime }: EmployeeRole): void {
    void this.close();
    // Goes on after the sheet has gone.
    if (!chosenLastTime) this.service.chooseEmployeeRole(employeeId).subscribe();
  }
}
