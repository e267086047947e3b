/*
 * Checks that creating the guest editor clears the department choice left in the shared
 * `DepartmentService`.
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { DepartmentService } from '@app/people/colleagues/department.service';
import { CustomerEditorPage } from './customer-editor.page';

it('the department list does not preselect the department of the guest before', () => {
  TestBed.overrideProvider(ActivatedRoute, { useValue: { snapshot: { queryParams: { mode: 'add' } } } });
  // Without a template the page needs none of its child components. No change detection is
  // triggered either, so the reset has to happen during creation.
  TestBed.overrideComponent(CustomerEditorPage, { set: { template: '', imports: [] } });
  const departments = TestBed.inject(DepartmentService);
  departments.setDefaultDepartmentId('1');
  departments.updateSelectDepartment({ id: '2', name: '财务部' });
  TestBed.createComponent(CustomerEditorPage);
  expect([departments.getDefaultDepartmentId(), departments.getSelectDepartmentId()]).toEqual([
    undefined,
    undefined,
  ]);
});
