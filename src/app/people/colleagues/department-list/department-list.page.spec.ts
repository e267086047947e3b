/*
 * Tests the department list with a fixed tree and stubbed services. `open` renders the page,
 * enters it and returns `calls`, a single log in which the stubs record selections, navigation and
 * opened windows, so the tests check their order, too.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { RouterService } from '@app/core/navigation/router.service';
import { DepartmentHttpService } from '../department-http.service';
import { DepartmentService } from '../department.service';
import { DepartmentListPage } from './department-list.page';

/**
 * Has null entries on two levels, a department without `nodes` and one whose `nodes` are empty.
 */
const tree = [
  { id: '1', name: '办公室' },
  { id: '2', name: '财务部', nodes: [] },
  null,
  {
    id: '3',
    name: '营销中心',
    nodes: [null, { id: '31', name: '销售部', nodes: [{ id: '311', name: '直销组' }] }],
  },
];

async function open(preselectedId?: string) {
  const calls: string[] = [];
  TestBed.configureTestingModule({
    providers: [
      { provide: DepartmentHttpService, useValue: { getDeptTreeNodes: () => of(tree) } },
      {
        provide: DepartmentService,
        useValue: {
          getSelectDepartmentId: () => undefined,
          getDefaultDepartmentId: () => preselectedId,
          updateSelectDepartment: ({ id }: { id: string }) => calls.push(`chosen ${id}`),
        },
      },
      { provide: RouterService, useValue: { back: () => calls.push('back') } },
      {
        provide: PopWindowService,
        useValue: {
          show: ({ componentProps }: { componentProps: { selectedId: string } }) =>
            calls.push(`window ${componentProps.selectedId}`),
        },
      },
    ],
  });
  const fixture = TestBed.createComponent(DepartmentListPage);
  // No Ionic router runs here, so the test calls the hook itself. Without this call, a preselected
  // department would never open its window.
  fixture.componentInstance.ionViewDidEnter();
  await fixture.whenStable();
  const rows = () => [...fixture.nativeElement.querySelectorAll('ion-item')] as HTMLElement[];
  return { calls, fixture, rows };
}

it('chooses a department without a list below at once and opens the others', async () => {
  const { calls, rows } = await open();
  rows().forEach(row => row.click());
  // Department 2 opens a window although its list is empty, because only a missing list leads to a
  // selection at once.
  expect(calls).toEqual(['chosen 1', 'back', 'window 2', 'window 3']);
});

// Department 2 is at the top level, so it is only marked. 311 is two levels below 3, so 3 is
// marked and the window opens at 311. An unknown id does neither.
it.each([
  ['2', '财务部', []],
  ['311', '营销中心', ['window 311']],
  ['gone', undefined, []],
])('preselects %s: marks %s and opens %s', async (id, marked, windows) => {
  const { calls, fixture } = await open(id);
  expect(fixture.nativeElement.querySelector('.marked')?.textContent.trim()).toBe(marked);
  expect(calls).toEqual(windows);
});

it('the search finds departments of every level, each with the names of all departments above it', async () => {
  const { fixture, rows } = await open();
  fixture.nativeElement
    .querySelector('ion-input')
    .dispatchEvent(new CustomEvent('ionInput', { detail: { value: ' 销 ' } }));
  const texts = () => rows().map(row => row.textContent?.replaceAll(/\s/g, ''));
  // All three names contain 销. The helper removes whitespace, so the path separator appears as a
  // plain slash.
  await vi.waitFor(() => expect(texts()).toEqual(['营销中心', '销售部营销中心', '直销组营销中心/销售部']));
});
