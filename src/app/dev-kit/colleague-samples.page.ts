/*
 * Opens the pickers for employees, departments and projects and lists what they report. The
 * pickers return nothing to the methods that open them. Their choices arrive through streams of
 * shared services, which the constructor subscribes to before any button can be pressed. The ids
 * of chosen employees are also collected and passed to the next employee picker.
 */
import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { Observable } from 'rxjs';
import { RouterService } from '@app/core/navigation/router.service';
import { CommonFlightSelectService } from '@app/int-flight/booking/common-flight-select.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { NameUtils } from '@app/shared/format/names/name-utils';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { DepartmentService } from '@app/people/colleagues/department.service';
import { EmployeePickerService } from '@app/people/colleagues/employee-picker.service';
import { ProjectService } from '@app/people/colleagues/project.service';
import type { PersonName } from '@app/people/records';

/**
 * The list is tracked by index because the same choice can be made twice and would then give two
 * equal texts.
 */
@Component({
  selector: 'app-colleague-samples',
  imports: [IonButton, IonContent, ThrottleClickDirective, TitleBarComponent],
  template: `
    <ion-header barTitle="人员、部门与项目" noBack />
    <ion-content class="ion-padding">
      <ion-button expand="block" (throttleClick)="openEmployees(false)">订单的员工</ion-button>
      <ion-button expand="block" (throttleClick)="openEmployees(true)">出差申请的员工</ion-button>
      <ion-button expand="block" (throttleClick)="openSeveral()">多名员工</ion-button>
      <ion-button expand="block" (throttleClick)="open('department-list')">部门</ion-button>
      <ion-button expand="block" (throttleClick)="open('project-list')">项目</ion-button>
      <ol aria-label="选择结果">
        @for (result of results(); track $index) {
          <li>{{ result }}</li>
        }
      </ol>
    </ion-content>
  `,
  styles: `
    ion-button {
      margin-bottom: 8px;
    }
  `,
})
export class ColleagueSamplesPage {
  private readonly router = inject(RouterService);
  private readonly picker = inject(EmployeePickerService);
  /**
   * Filled only from `employees$`, so people chosen through the other streams are not added.
   */
  private chosenIds: string[] = [];

  protected readonly results = signal<string[]>([]);

  /**
   * The subscriptions belong here because `inject` and `takeUntilDestroyed` without an argument
   * need an injection context. They end when the page is destroyed.
   */
  constructor() {
    const { picker } = this;
    const namesOf = (people: readonly PersonName[]) =>
      people.map(person => NameUtils.getName(person)).join('、');
    this.show('订单', picker.employees$, namesOf);
    this.show('订单新增', picker.add$, person => namesOf([person]));
    this.show('申请', picker.employeeResultForCreateApproval$, namesOf);
    this.show('申请新增', picker.addForCreateApproval$, person => namesOf([person]));
    // The service is generic, and the type given to `inject` is a promise to the compiler that
    // nothing checks at run time.
    this.show(
      '多名',
      inject<CommonFlightSelectService<PersonName[]>>(CommonFlightSelectService).watchSelect(),
      namesOf,
    );
    this.show('部门', inject(DepartmentService).getSelectDepartment(), ({ name }) => name);
    this.show('项目', inject(ProjectService).getSelectProject(), ({ name }) => name);
    // Takes the first person of each emitted list: from two people, only the first one's id is
    // kept.
    picker.employees$.pipe(takeUntilDestroyed()).subscribe(([{ id }]) => this.chosenIds.push(id));
  }

  protected open(picker: string): void {
    void this.router.push(picker);
  }

  /**
   * Sets up the shared picker service before opening the list. An order passes the product
   * `Flight` and false, a travel request passes no product and true. The ids are copied, so ids
   * collected later do not alter the list that the picker was given.
   */
  protected openEmployees(isForApproval: boolean): void {
    this.picker.setup([...this.chosenIds], {}, isForApproval ? undefined : 'Flight', isForApproval);
    this.open('employee-list');
  }

  /**
   * This picker gets its settings in the query instead of through `EmployeePickerService`. It lets
   * the user choose at most two people.
   */
  protected openSeveral(): void {
    void this.router.push('several-employees', {
      queryParams: { ignoreIds: [...this.chosenIds], maxSelect: 2, isOnBusiness: true },
    });
  }

  /**
   * Turns each choice into text and appends it in order of arrival, so a project named "A" adds
   * "项目：A". Building a new array makes the signal notify the template.
   */
  private show<T>(source: string, choices: Observable<T>, textOf: (choice: T) => string): void {
    choices
      .pipe(takeUntilDestroyed())
      .subscribe(choice => this.results.update(all => [...all, `${source}：${textOf(choice)}`]));
  }
}
