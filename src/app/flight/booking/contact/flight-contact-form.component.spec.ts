/*
 * Builds the contact form of a flight booking with various contacts and custom field settings,
 * then checks the form's values, its validity and the text on the page. `show` creates the
 * component, sets both inputs, waits until it is stable and hands back the form with the rendered
 * root. The second test reaches the custom field through the injected `CustomDataService`, so a
 * change made there has to arrive in the form and on the page.
 */
import { TestBed } from '@angular/core/testing';
import { RouterService } from '@app/core/navigation/router.service';
import { GpCustomDataService } from '@app/flight/gov-booking/gp-custom-data.service';
import { type ContactPerson, isContactValid } from '@app/people/contact-fields/contact-form';
import { CustomDataService } from '@app/people/fields/custom-data.service';
import { FlightContactFormComponent } from './flight-contact-form.component';

const lin = { surnameCn: '林', givenNameCn: '知远', mobile: '13800138000', email: 'lin@haiyue.cn' };
const costCentre = { useCustomizeField: true, customizeFieldRequired: true, customizeFieldName: '成本中心' };

async function show(contact: ContactPerson, field?: object) {
  TestBed.configureTestingModule({
    providers: [
      { provide: RouterService, useValue: {} },
      { provide: CustomDataService, useClass: GpCustomDataService },
    ],
  });
  const fixture = TestBed.createComponent(FlightContactFormComponent);
  // Set before the first `whenStable`, because `ngOnInit` copies the contact into the form a
  // single time.
  fixture.componentRef.setInput('contact', contact);
  fixture.componentRef.setInput('config', { customizeFieldConfig: field });
  await fixture.whenStable();
  return { fixture, form: fixture.componentInstance.form, root: fixture.nativeElement as HTMLElement };
}

// A Chinese name is joined without a separator, an English one with a slash. The mobile number
// `1380013800` fails with ten digits, and `23800138000` fails although it has eleven. A null email
// passes, because `Validators.email` accepts empty values.
it.each([
  [lin, '林知远', true],
  [{ surnameEn: 'LIN', givenNameEn: 'ZHIYUAN', mobile: '13800138000' }, 'LIN/ZHIYUAN', true],
  [{ mobile: '13800138000' }, '', false],
  [{ ...lin, mobile: '1380013800' }, '林知远', false],
  [{ ...lin, mobile: '23800138000' }, '林知远', false],
  [{ ...lin, email: null }, '林知远', true],
  [{ ...lin, email: 'lin.haiyue.cn' }, '林知远', false],
])('the contact %o is filled in as "%s", valid: %s', async (contact, name, isValid) => {
  const { form } = await show(contact);
  expect(form.value.name).toBe(name);
  expect(form.valid).toBe(isValid);
});

it('needs a required custom field, whose editor starts with the value of the policy, or empty', async () => {
  const { fixture, form, root } = await show(lin, costCentre);
  const field = TestBed.inject(CustomDataService);
  field.initCustomData({ ...costCentre, customizeFieldData: '研发' });
  // The policy's value reaches `customizeData`, yet the form still counts the field as missing
  // until `updateCustomFieldData` is called.
  expect(field.customizeData).toBe('研发');
  expect(root.textContent).toContain('请填写成本中心');
  expect(form.valid).toBe(false);
  expect(isContactValid(form)).toBe(true);

  field.updateCustomFieldData('华东研发 7 组');
  await fixture.whenStable();
  expect(root.textContent).toContain('华东研发 7 组');
  expect(form.valid).toBe(true);
  field.initCustomData(costCentre);
  expect(field.customizeData).toBe('');

  // Private trips have no `config`.
  fixture.componentRef.setInput('config', undefined);
  await fixture.whenStable();
  expect(root.textContent).not.toContain('成本中心');
  expect(form.valid).toBe(true);
});
