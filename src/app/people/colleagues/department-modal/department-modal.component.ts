/*
 * Stores only the id of the department in view and derives the rest from the index that the list
 * page passes in. A change of `currentId` updates `current` and `below`, and with them the sheet.
 * Nothing is selected until `confirm` runs, so closing the sheet leaves the earlier selection as
 * it was.
 */
import {
  Component,
  ElementRef,
  afterRenderEffect,
  computed,
  inject,
  input,
  linkedSignal,
  viewChild,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { DepartmentService } from '../department.service';
import { DepartmentIndex, isNode } from '../department-tree';

/**
 * Opens when the user taps a department that has subdepartments. In this sheet, the user moves down to a
 * subdepartment or back up. The button "确定" selects the current department, and closes both the sheet and
 * the department list behind it.
 */
@Component({
  selector: 'app-department-modal',
  imports: [SheetHeadComponent, IonButton, ThrottleClickDirective],
  templateUrl: './department-modal.component.html',
  styleUrl: './department-modal.component.scss',
  host: { class: 'mvr-sheet' },
})
export class DepartmentModalComponent {
  readonly departmentTree = input.required<DepartmentIndex>();
  readonly selectedId = input.required<string>();
  readonly selectedDepartmentId = input<string>();

  /**
   * Writable, so the user can move on from the tapped department. A new `selectedId` would reset
   * it.
   */
  protected readonly currentId = linkedSignal(() => this.selectedId());
  /**
   * Undefined if the index lacks the id. Then `below` is empty and `confirm` does nothing.
   */
  protected readonly current = computed(() => this.departmentTree().get(this.currentId()));
  protected readonly below = computed(() => (this.current()?.nodes ?? []).filter(isNode));

  private readonly path = viewChild.required<ElementRef<HTMLElement>>('path');
  private readonly departments = inject(DepartmentService);
  private readonly router = inject(RouterService);
  private readonly closeWindow = injectCloseWindow();

  constructor() {
    afterRenderEffect(() => {
      // The result isn't used, but reading it makes the effect run after each move. Otherwise the
      // path would not scroll to its end again.
      this.current();
      const { nativeElement } = this.path();
      nativeElement.scrollTop = nativeElement.scrollHeight;
    });
  }

  protected close(): Promise<void> {
    return this.closeWindow({ dismissed: true });
  }

  protected async confirm(): Promise<void> {
    const department = this.current();
    if (!department) return;
    this.departments.updateSelectDepartment({ id: department.id, name: department.name });
    // The sheet closes first, so that the step back then leaves the list page behind it.
    await this.close();
    await this.router.back();
  }
}
