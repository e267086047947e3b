import { Component, DestroyRef, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { errorStatusOf } from '@app/core/http/app-error';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { KeywordHighlightPipe } from '@app/shared/format/pipes/keyword-highlight.pipe';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { GrowingRowsComponent } from '@app/shared/ui/growing-rows/growing-rows.component';
import { OrvoSearchBarComponent } from '@app/shared/ui/orvo-search-bar/orvo-search-bar.component';
import { DepartmentHttpService } from '../department-http.service';
import { DepartmentModalComponent } from '../department-modal/department-modal.component';
import { DepartmentService } from '../department.service';
import { DepartmentIndex, IndexedDepartment, indexDepartments } from '../department-tree';

@Component({
  selector: 'app-department-list',
  imports: [
    CustomBackButtonComponent,
    ErrorStatusComponent,
    GrowingRowsComponent,
    IonContent,
    IonHeader,
    IonItem,
    IonLabel,
    IonList,
    IonToolbar,
    KeywordHighlightPipe,
    OrvoSearchBarComponent,
    ThrottleClickDirective,
  ],
  templateUrl: './department-list.page.html',
  styleUrl: './department-list.page.scss',
})
export class DepartmentListPage {
  private readonly logger = getLogger('DepartmentListPage');
  private readonly http = inject(DepartmentHttpService);
  private readonly departments = inject(DepartmentService);
  private readonly router = inject(RouterService);
  private readonly windows = inject(PopWindowService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly preselectedId =
    this.departments.getSelectDepartmentId() || this.departments.getDefaultDepartmentId() || '';
  private readonly tree = signal<DepartmentIndex>(new Map());
  private hasEntered = false;

  protected readonly status = signal('loading');
  protected readonly keyword = signal('');
  protected readonly shown = computed(() => {
    const keyword = this.keyword();
    return [...this.tree().values()].filter(({ name, parents }) =>
      keyword ? name.includes(keyword) : parents.length === 1,
    );
  });
  /** The top-level department to highlight: the one that contains the department selected before. */
  protected readonly markedId = computed(() => this.tree().get(this.preselectedId)?.parents[0].id);

  constructor() {
    this.load();
  }

  ionViewDidEnter(): void {
    if (this.hasEntered) return;
    this.hasEntered = true;
    this.openPreselected();
  }

  protected load(): void {
    this.status.set('loading');
    this.http
      .getDeptTreeNodes(true)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: tree => {
          this.tree.set(indexDepartments(tree));
          this.status.set('empty');
          this.openPreselected();
        },
        error: (error: unknown) => {
          this.status.set(errorStatusOf(error));
          BusinessErrorHandler.handleError(error, 'getDeptTreeNodes', this.logger);
        },
      });
  }

  protected choose(department: IndexedDepartment): void {
    if (department.nodes) {
      this.openBelow(department);
      return;
    }
    this.departments.updateSelectDepartment({ id: department.id, name: department.name });
    void this.router.back();
  }

  private openPreselected(): void {
    const department = this.tree().get(this.preselectedId);
    if (this.hasEntered && department && department.parents.length > 1) this.openBelow(department);
  }

  private openBelow({ id }: IndexedDepartment): void {
    void this.windows.show(
      {
        component: DepartmentModalComponent,
        cssClass: 'department-modal',
        componentProps: {
          departmentTree: this.tree(),
          selectedId: id,
          selectedDepartmentId: this.preselectedId,
        },
      },
      false,
    );
  }
}
