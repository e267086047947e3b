import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type Observable, Subject, filter } from 'rxjs';
import { ApprovalSelectionService } from '@app/approval/approval-selection.service';
import { RouterService } from '@app/core/navigation/router.service';
import { DepartmentService } from '@app/people/colleagues/department.service';
import { ProjectService } from '@app/people/colleagues/project.service';
import { NationSelectService } from '@app/people/fields/nation-select.service';
import type { PassengerForm } from './passenger-form';

type Picker = 'nation-list' | 'department' | 'project' | 'approval';

/**
 * Opens the pages on which the user chooses a nationality, department, project or travel approval, and writes
 * the choice into the form. Must be created in an injection context.
 */
export class PassengerPickers {
  private readonly router = inject(RouterService);
  private readonly departments = inject(DepartmentService);
  private readonly projects = inject(ProjectService);
  private readonly approvals = inject(ApprovalSelectionService);
  private readonly nations = new Subject<string>();
  /**
   * The page that this passenger editor has opened for a choice, such as the list of nationalities. Other
   * editors can be open below this one. When the user chooses a nationality, all these editors receive it,
   * but only the one that has opened the list fills it in.
   */
  private openPicker?: Picker;

  /** Emits the country code of each nationality that the user chooses. */
  readonly nation$ = this.nations.asObservable();

  constructor(private readonly form: PassengerForm) {
    this.take('nation-list', inject(NationSelectService).watchSelect(), ({ code }) => {
      form.patchValue({ countryCode: code });
      this.nations.next(code);
    });
    this.take('department', this.departments.getSelectDepartment(), ({ id, name }) =>
      form.patchValue({ belongedDeptId: id, belongedDeptName: name }),
    );
    this.take('project', this.projects.getSelectProject(), ({ id, name }) =>
      form.patchValue({ projectId: id, projectName: name }),
    );
    this.take('approval', this.approvals.getSelectApproval(), ({ approvalNo }) =>
      form.patchValue({ approvalNo }),
    );
  }

  selectNation(): void {
    this.open('nation-list');
  }

  selectDepartment(): void {
    this.departments.setDefaultDepartmentId(this.form.value.belongedDeptId);
    this.open('department');
  }

  selectProject(): void {
    this.projects.setDefaultProject(this.form.value.projectId || undefined);
    this.open('project');
  }

  selectApproval(employeeId: string, departureDate: string | undefined): void {
    this.approvals.setup('IntFlight', employeeId, this.form.value.approvalNo, departureDate);
    this.open('approval');
  }

  private open(picker: Picker): void {
    this.openPicker = picker;
    void this.router.push(picker);
  }

  private take<Choice>(picker: Picker, choices$: Observable<Choice>, use: (choice: Choice) => void): void {
    choices$
      .pipe(
        filter(() => this.openPicker === picker),
        takeUntilDestroyed(),
      )
      .subscribe(choice => {
        this.openPicker = undefined;
        use(choice);
      });
  }
}
