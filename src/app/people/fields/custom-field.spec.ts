/*
 * Checks that `cleanup` clears the confirmed text, while the last saved text is offered again only
 * to a field with the same name. A missing name is treated as an empty one.
 */
import { TestBed } from '@angular/core/testing';
import { CustomizeFieldDataService } from './customize-field-data.service';

it.each([
  ['成本中心', '研发'],
  ['项目代码', ''],
  [undefined, ''],
])('the next booking has no text, and the editor of its field "%s" starts with "%s"', (name, offered) => {
  const field = TestBed.inject(CustomizeFieldDataService);
  field.initCustomData({ customizeFieldName: '成本中心' });
  field.updateCustomFieldData('研发');
  field.cleanup();
  field.initCustomData({ customizeFieldName: name });
  expect([field.confirmedText, field.customizeData]).toEqual(['', offered]);
});
