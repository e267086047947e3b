/*
 * Shows the fields for name, department and mobile number inside a form that the parent creates
 * and passes in, so whatever is typed here lands directly in the parent's form. The department is
 * picked on a separate list page: a tap stores the form's department in a shared service and
 * navigates there, and the choice comes back through that service's stream as an id and a name.
 * The parent also holds the name language, and this component only emits the wish to switch it.
 */
import { Component, booleanAttribute, effect, inject, input, output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { filter } from 'rxjs';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { CommonInputRowComponent } from '@app/shared/ui/common-input-row/common-input-row.component';
import { FormItemComponent } from '@app/shared/ui/form-item/form-item.component';
import { OrvoInputComponent } from '@app/shared/ui/orvo-input/orvo-input.component';
import { NameLanguageComponent } from '../../fields/name-language/name-language.component';
import { DepartmentPresence } from '../department-presence.service';
import { DepartmentService } from '../department.service';
import { type EmployeeForm, errorTextOf, waiveDepartment } from './employee-form';

/** The form fields for a new colleague's name, department and mobile number. */
@Component({
  selector: 'app-employee-basics',
  imports: [
    CommonInputRowComponent,
    FormItemComponent,
    NameLanguageComponent,
    OrvoInputComponent,
    ReactiveFormsModule,
    ThrottleClickDirective,
  ],
  template: `
    <section class="mvr-group" [formGroup]="form()">
      <app-form-item
        [label]="isChinese() ? '员工姓名（中）' : '员工姓名（英）'"
        [error]="errorOf('name') || errorOf('surename') || errorOf('givenname')"
      >
        <div class="mvr-row">
          @if (isChinese()) {
            <app-orvo-input
              formControlName="name"
              label="员工姓名"
              placeholder="姓名,最少两个字"
              printed="name"
              [maxlength]="50"
            />
          } @else {
            <app-orvo-input formControlName="surename" placeholder="姓" printed="name" [maxlength]="50" />
            <app-orvo-input formControlName="givenname" placeholder="名" printed="name" [maxlength]="50" />
          }
          <app-name-language
            [isChinese]="isChinese()"
            [disabled]="isLocked()"
            (changeLanguage)="changeLanguage.emit($event)"
          />
        </div>
      </app-form-item>
      @if (!presence.hasNoDepartments()) {
        <app-common-input-row
          formControlName="departmentName"
          readonly
          hasArrow
          title="所属部门"
          placeholder="请选择部门"
          (throttleClick)="openDepartments()"
        />
      }
      <app-common-input-row
        formControlName="mobile"
        title="手机号码"
        type="tel"
        placeholder="请输入手机号"
        clearInput
        [errorConfig]="{ pattern: '格式错误' }"
      />
    </section>
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class EmployeeBasicsComponent {
  private readonly departments = inject(DepartmentService);
  protected readonly presence = inject(DepartmentPresence);
  private readonly router = inject(RouterService);

  readonly form = input.required<EmployeeForm>();
  readonly isChinese = input.required<boolean>();
  /** Replaces the error message for a Chinese name with other characters. */
  readonly nameFormatError = input<string>();
  /** Whether the colleague has already been created: changes to these fields can't be saved any more. */
  readonly isLocked = input(false, { transform: booleanAttribute });
  /** Emits true if the user switches to a Chinese name, false for an English one. */
  readonly changeLanguage = output<boolean>();
  /**
   * Whether the user is selecting a department for this form. Otherwise a selected department belongs to
   * another open form, and this one ignores it.
   */
  private isSelectingDepartment = false;

  constructor() {
    this.presence.look();
    // Required inputs can't be read in the constructor body, where Angular throws an error. The
    // effect first runs once they are set, and again if the parent passes another form. Without
    // the waiver, the hidden department row would leave two required controls empty and the form
    // could never become valid.
    effect(() => {
      if (this.presence.hasNoDepartments()) waiveDepartment(this.form());
    });
    // The service is a single instance shared by all open forms, and its stream doesn't replay. So
    // the subscription has to exist before the list opens, and it stays active while the list page
    // covers this one.
    this.departments
      .getSelectDepartment()
      .pipe(
        filter(() => this.isSelectingDepartment),
        takeUntilDestroyed(),
      )
      .subscribe(({ id, name }) => {
        // One tap on the row accepts one choice. Later choices are ignored until the row is tapped
        // again.
        this.isSelectingDepartment = false;
        // Both controls are set together because each has its own required rule: the id is what
        // the list preselects by, the name is what the row displays.
        this.form().patchValue({ departmentId: id, departmentName: name });
      });
  }

  protected errorOf(name: 'name' | 'surename' | 'givenname'): string {
    // If the parent sets no message, undefined is passed on and the default text of errorTextOf
    // applies.
    return errorTextOf(this.form().controls[name], this.nameFormatError());
  }

  protected openDepartments(): void {
    // The tap arrives as an event of the row and not through the form control, so the lock is
    // checked here as well.
    if (this.isLocked()) return;
    this.isSelectingDepartment = true;
    // Must happen before the navigation, since the list reads this value for its preselection.
    // Until a department is chosen it is an empty string, not undefined.
    this.departments.setDefaultDepartmentId(this.form().value.departmentId);
    void this.router.navigateForward('department-list', true);
  }
}
