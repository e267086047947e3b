import { TestBed } from '@angular/core/testing';
import { NEVER } from 'rxjs';
import { RouterService } from '@app/core/navigation/router.service';
import { DepartmentService } from '@app/people/colleagues/department.service';
import { ProjectService } from '@app/people/colleagues/project.service';
import { ApprovalSelectionService } from '../approval-selection.service';
import { TripCostComponent } from './trip-cost.component';

it('takes the number of an application without the blanks that were pasted with it', async () => {
  TestBed.configureTestingModule({
    providers: [
      { provide: RouterService, useValue: {} },
      { provide: DepartmentService, useValue: { getSelectDepartment: () => NEVER } },
      { provide: ProjectService, useValue: { getSelectProject: () => NEVER } },
      { provide: ApprovalSelectionService, useValue: { getSelectApproval: () => NEVER } },
    ],
  });
  const fixture = TestBed.createComponent(TripCostComponent);
  fixture.componentRef.setInput('policy', { approvalEnabled: true, inputApprovalNoEnabled: true });
  fixture.componentRef.setInput('bizType', 'Train');
  fixture.componentRef.setInput('employeeId', '1');
  const report = vi.fn();
  fixture.componentInstance.registerOnChange(report);
  await fixture.whenStable();
  const field: HTMLElement = fixture.nativeElement.querySelector('ion-input');
  const type = (value: string) => field.dispatchEvent(new CustomEvent('ionInput', { detail: { value } }));
  for (const typed of ['OA-7 ', ' ']) type(typed);
  expect(report.mock.calls.map(([{ approvalNo }]) => approvalNo)).toEqual(['OA-7', '']);
});
