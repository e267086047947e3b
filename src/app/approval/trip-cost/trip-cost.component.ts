import {
  Component,
  DestroyRef,
  Injector,
  afterNextRender,
  booleanAttribute,
  computed,
  effect,
  forwardRef,
  inject,
  input,
  linkedSignal,
  signal,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import {
  ControlValueAccessor,
  NG_VALIDATORS,
  NG_VALUE_ACCESSOR,
  NgControl,
  ValidationErrors,
  Validator,
} from '@angular/forms';
import { IonInput } from '@ionic/angular/ion-input';
import { filter } from 'rxjs';
import type { BizType } from '@app/core/constants';
import { RouterService } from '@app/core/navigation/router.service';
import { DepartmentPresence } from '@app/people/colleagues/department-presence.service';
import { DepartmentService } from '@app/people/colleagues/department.service';
import { ProjectService } from '@app/people/colleagues/project.service';
import { approvalNumber } from '@app/shared/format/forms/half-width';
import { ChoiceRowComponent } from '@app/shared/ui/choice-row/choice-row.component';
import { FormItemComponent } from '@app/shared/ui/form-item/form-item.component';
import { cleanTyped } from '@app/shared/ui/typed-text';
import { ApprovalSelectionService } from '../approval-selection.service';
import { CostField, CostPolicy, TripCost, missingCosts } from './trip-cost';

/**
 * The form rows for a passenger's department, project and travel approval, as far as the travel policy
 * requires them. The rows open the pages of `peoplePickerRoutes` and `approvalListRoute`. Put these routes
 * into the same list of routes as the page that contains this component.
 *
 * A page can put form rows of its own between the tags of this component. They appear below the department.
 */
@Component({
  selector: 'app-trip-cost',
  imports: [ChoiceRowComponent, FormItemComponent, IonInput],
  templateUrl: './trip-cost.component.html',
  styles: ':host { display: block }',
  providers: [
    { provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => TripCostComponent), multi: true },
    { provide: NG_VALIDATORS, useExisting: forwardRef(() => TripCostComponent), multi: true },
  ],
})
export class TripCostComponent implements ControlValueAccessor, Validator {
  private readonly departments = inject(DepartmentService);
  private readonly presence = inject(DepartmentPresence);
  private readonly projects = inject(ProjectService);
  private readonly approvals = inject(ApprovalSelectionService);
  private readonly router = inject(RouterService);

  readonly policy = input.required<CostPolicy>();
  readonly bizType = input.required<BizType>();
  readonly employeeId = input.required<string>();
  /** The first day of the trip. */
  readonly startDate = input<string>();
  /** False for a traveller who needs no travel approval. Each product has its own rule for that. */
  readonly approvalNeeded = input(true, { transform: booleanAttribute });
  readonly label = input('所属部门');
  /**
   * The rows to show. Some forms show the department apart from the other rows. They contain this component
   * twice, both times with the same form control.
   */
  readonly rows = input<'all' | 'department' | 'others'>('all');
  /** The error text for all missing fields. Without it, each field has its own text. */
  readonly missingText = input<string>();
  /** The hint for a field where the user can type the approval number. */
  readonly typeHint = input('请输入审批单');
  /**
   * True if the travel approval came with the link login: the user can neither choose another one nor type a
   * number.
   */
  readonly isLocked = input(false, { transform: booleanAttribute });

  protected readonly cost = signal<Partial<TripCost>>({});
  protected readonly canTypeApproval = computed(() => this.policy().inputApprovalNoEnabled);
  protected readonly approvalHint = computed(() =>
    this.canTypeApproval() ? this.typeHint() : '请选择审批单',
  );
  private readonly approvalNo = computed(() => this.cost().approvalNo);
  /** The text in the field. It differs from the approval number while the user composes a word. */
  protected readonly approvalText = linkedSignal(() => this.approvalNo());
  protected readonly approvalError = computed(() => this.errorOf('approval', this.approvalHint()));
  private readonly isTouched = signal(false);
  private readonly missing = computed(() =>
    missingCosts(this.cost(), {
      policy: this.policy(),
      approvalNeeded: this.approvalNeeded(),
      isLocked: this.isLocked(),
      hasNoDepartments: this.presence.hasNoDepartments(),
    }),
  );
  protected readonly hasDepartment = computed(
    () => !!this.cost().departmentId || !this.presence.hasNoDepartments(),
  );

  /**
   * The field whose list of choices this component has opened. Several open pages may contain this component,
   * and each of them receives what the user chooses: only the one that opened the list takes the choice.
   */
  private openPicker?: CostField;
  private report: (cost: Partial<TripCost>) => void = () => undefined;
  private checkAgain: () => void = () => undefined;

  constructor() {
    const injector = inject(Injector);
    const destroyRef = inject(DestroyRef);
    afterNextRender(() => {
      const control = injector.get(NgControl, null, { self: true })?.control;
      const follow = () => {
        this.isTouched.set(!!control?.touched);
        if (control?.value) this.writeValue(control.value);
      };
      follow();
      if (!this.cost().departmentId) this.presence.look();
      control?.events.pipe(takeUntilDestroyed(destroyRef)).subscribe(follow);
    });
    // The travel policy may load late and make more fields required. Then validate the form again.
    effect(() => {
      this.missing();
      this.checkAgain();
    });
    this.departments
      .getSelectDepartment()
      .pipe(
        filter(() => this.takes('department')),
        takeUntilDestroyed(),
      )
      .subscribe(({ id, name }) => this.change({ departmentId: id, departmentName: name }));
    this.projects
      .getSelectProject()
      .pipe(
        filter(() => this.takes('project')),
        takeUntilDestroyed(),
      )
      .subscribe(({ id, name }) => this.change({ projectId: id, projectName: name }));
    this.approvals
      .getSelectApproval()
      .pipe(
        filter(() => this.approvals.isFor(this.bizType(), this.employeeId()) && this.takes('approval')),
        takeUntilDestroyed(),
      )
      .subscribe(({ id, approvalNo }) => this.change({ approvalId: id, approvalNo }));
  }

  writeValue(cost: TripCost | null): void {
    this.cost.set(cost ?? {});
  }
  registerOnChange(report: (cost: Partial<TripCost>) => void): void {
    this.report = report;
  }
  registerOnTouched(): void {
    // Does nothing, so that errors appear only after the user has tried to save the form.
  }
  registerOnValidatorChange(checkAgain: () => void): void {
    this.checkAgain = checkAgain;
  }
  validate(): ValidationErrors | null {
    const missing = this.missing();
    return missing.length ? { missing } : null;
  }

  protected errorOf(field: CostField, text: string): string {
    return this.isTouched() && this.missing().includes(field) ? (this.missingText() ?? text) : '';
  }

  protected selectDepartment(): void {
    this.departments.setDefaultDepartmentId(this.cost().departmentId);
    this.open('department', 'department-list');
  }

  protected selectProject(): void {
    this.projects.setDefaultProject(this.cost().projectId);
    this.open('project', 'project-list');
  }

  protected selectApproval(): void {
    if (this.isLocked() || this.canTypeApproval()) return;
    this.approvals.setup(this.bizType(), this.employeeId(), this.cost().approvalNo, this.startDate());
    this.open('approval', 'approval-list');
  }

  protected enterApproval(event: Event): void {
    this.typeApproval(cleanTyped(event, approvalNumber));
    this.approvalText.set(String((event.currentTarget as HTMLIonInputElement).value ?? ''));
  }

  protected typeApproval(approvalNo: string): void {
    const number = approvalNo.trim();
    this.change({ approvalId: number, approvalNo: number });
  }

  private open(field: CostField, picker: string): void {
    this.openPicker = field;
    void this.router.navigateForward(picker, true);
  }

  private takes(field: CostField): boolean {
    const isOurs = this.openPicker === field;
    if (isOurs) this.openPicker = undefined;
    return isOurs;
  }

  protected change(part: Partial<TripCost>): void {
    this.cost.update(cost => ({ ...cost, ...part }));
    this.report(this.cost());
  }
}
