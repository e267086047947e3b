/*
 * Tests the form part for a trip's cost through its form methods, such as writeValue and validate,
 * and through events on its fields. The department service is real and gets its tree from a
 * stubbed HTTP service, while the project and approval selections never emit. Each test creates
 * its own component and waits until it is stable before it looks at the page.
 */
import { TestBed } from '@angular/core/testing';
import { NEVER, of } from 'rxjs';
import { RouterService } from '@app/core/navigation/router.service';
import { DepartmentHttpService } from '@app/people/colleagues/department-http.service';
import { DepartmentService } from '@app/people/colleagues/department.service';
import { ProjectService } from '@app/people/colleagues/project.service';
import { ApprovalSelectionService } from '../approval-selection.service';
import type { TripCost } from './trip-cost';
import { TripCostComponent } from './trip-cost.component';

function create(tree = [{ id: '1', name: '财务部' }]) {
  TestBed.configureTestingModule({
    providers: [
      { provide: RouterService, useValue: { navigateForward: () => undefined } },
      { provide: DepartmentHttpService, useValue: { getDeptTreeNodes: () => of(tree) } },
      { provide: ProjectService, useValue: { getSelectProject: () => NEVER } },
      { provide: ApprovalSelectionService, useValue: { getSelectApproval: () => NEVER } },
    ],
  });
  const fixture = TestBed.createComponent(TripCostComponent);
  fixture.componentRef.setInput('policy', { approvalEnabled: true, inputApprovalNoEnabled: true });
  fixture.componentRef.setInput('bizType', 'Train');
  fixture.componentRef.setInput('employeeId', '1');
  return fixture;
}

it('requires a department only if the organisation has departments', async () => {
  // With undefined, create falls back to its default tree with one department, so a choice is
  // required. The empty list stands for an organisation without departments.
  for (const [tree, missing] of [
    [undefined, { missing: ['department'] }],
    [[], null],
  ] as const) {
    // The second round configures the test module again, which Angular refuses once a component
    // has been created from it.
    TestBed.resetTestingModule();
    const fixture = create(tree && [...tree]);
    await fixture.whenStable();
    expect(fixture.componentInstance.validate()).toEqual(missing);
    expect(fixture.nativeElement.textContent.includes('所属部门')).toBe(!!missing);
  }
});

it('removes spaces and wide digits from a pasted approval number, but no wide brackets', async () => {
  const fixture = create();
  const report = vi.fn();
  fixture.componentInstance.registerOnChange(report);
  await fixture.whenStable();
  const field: HTMLIonInputElement = fixture.nativeElement.querySelector('ion-input');
  // Sets the element's value too, since a real ion-input already holds the typed text when it
  // emits ionInput.
  const type = (value: string) => {
    field.value = value;
    field.dispatchEvent(new CustomEvent('ionInput', { detail: { value } }));
  };
  // Full Unicode compatibility normalisation (NFKC) would also narrow the brackets, so the two
  // numbers with brackets rule it out. The single space must be reported as an empty number.
  for (const typed of ['OA-7 ', 'ＯＡ-\u2006８', '财函（２０２６）12号', '财行［２０２６］５号', ' '])
    type(typed);
  expect(report.mock.calls.map(([{ approvalNo }]) => approvalNo)).toEqual([
    'OA-7',
    'OA-8',
    '财函（2026）12号',
    '财行［2026］5号',
    '',
  ]);
});

it('does not change the field while the user composes an approval number in pinyin', async () => {
  const fixture = create();
  await fixture.whenStable();
  const field: HTMLIonInputElement = fixture.nativeElement.querySelector('ion-input');
  // Input methods may put this narrow space between the syllables. The test above expects it to be
  // removed from pasted text, but changing the field now would disturb the composition.
  field.value = 'cai\u2006han';
  const event = new InputEvent('input', { isComposing: true });
  field.dispatchEvent(new CustomEvent('ionInput', { detail: { value: field.value, event } }));
  await fixture.whenStable();
  expect(field.value).toBe('cai\u2006han');
  field.value = '财函 ';
  field.dispatchEvent(new Event('compositionend'));
  await fixture.whenStable();
  // The trailing space stays in the field even after the composition has ended.
  expect(field.value).toBe('财函 ');
  // A value from the form must still replace the text, so the field isn't left frozen by the
  // composition.
  fixture.componentInstance.writeValue({ approvalNo: 'OA-7' } as TripCost);
  await fixture.whenStable();
  expect(field.value).toBe('OA-7');
});

it('the department list preselects the last choice, and before the first one the department of the traveller', async () => {
  const fixture = create();
  const departments = TestBed.inject(DepartmentService);
  // A choice made in the list goes before the default department.
  const preselected = () => departments.getSelectDepartmentId() || departments.getDefaultDepartmentId();
  const openList = () => fixture.nativeElement.querySelector('app-choice-row app-field-frame').click();
  fixture.componentInstance.writeValue({ departmentId: '2', departmentName: '办公室' } as TripCost);
  await fixture.whenStable();
  openList();
  expect(preselected()).toBe('2');
  // Stands for a choice in the list. The department '3' written next must not displace it, so '1'
  // stays preselected.
  departments.updateSelectDepartment({ id: '1', name: '财务部' });
  fixture.componentInstance.writeValue({ departmentId: '3', departmentName: '营销中心' } as TripCost);
  openList();
  expect(preselected()).toBe('1');
});
