/*
 * Renders four kinds of fields, each with a value so that its clear button exists, and compares
 * whether the Tab key can reach these buttons.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ChoiceRowComponent } from '../choice-row/choice-row.component';
import { CommonInputRowComponent } from '../common-input-row/common-input-row.component';
import { OrvoInputComponent } from '../orvo-input/orvo-input.component';
import { OrvoSearchBarComponent } from '../orvo-search-bar/orvo-search-bar.component';

@Component({
  imports: [ChoiceRowComponent, CommonInputRowComponent, OrvoInputComponent, OrvoSearchBarComponent],
  template: `
    <app-common-input-row title="姓名" clearInput value="林知远" />
    <app-orvo-input clearInput value="林知远" />
    <app-orvo-search-bar value="林知远" />
    <app-choice-row label="项目" placeholder="" canClear value="新厂房" />
  `,
})
class FieldsComponent {}

it('the Tab key skips the clear button of text fields, but reaches that of a choice', async () => {
  const fixture = TestBed.createComponent(FieldsComponent);
  // The clear button sets its `tabIndex` in a callback after rendering, so the test has to wait
  // for that.
  await fixture.whenStable();
  const buttons = [...fixture.nativeElement.querySelectorAll('app-clear-button button')];
  // The order is that of the template: three text fields, then the choice row, whose button keeps
  // the default 0.
  expect(buttons.map(({ tabIndex }) => tabIndex)).toEqual([-1, -1, -1, 0]);
});
