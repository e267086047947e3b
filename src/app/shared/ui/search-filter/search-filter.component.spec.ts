/*
 * Checks the filter component through its rendered buttons, rows and chips, with the window
 * service replaced by a mock. Each test creates its own groups, because the component writes the
 * selection into these objects. The tests therefore read results both from the page and from the
 * groups that they passed in.
 */
import { TestBed } from '@angular/core/testing';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { SearchFilterGroup } from '@app/shared/format/search-filter-types';
import { SearchFilterComponent } from './search-filter.component';

/**
 * Builds a group whose first item is the ticked no-limit item. The group itself starts with
 * `isSelected: true`, which is deliberately out of step with its items, so a test can tell that
 * the component calculates the flag anew.
 */
const group = (filterName: string, noLimitKey: string, ...keys: string[]): SearchFilterGroup => ({
  filterName,
  isSelected: true,
  items: [noLimitKey, ...keys].map((key, index) => ({
    keyValue: { key, value: index ? key : '不限' },
    isSelected: !index,
  })),
});

async function setUp() {
  const dismiss = vi.fn();
  TestBed.configureTestingModule({ providers: [{ provide: PopWindowService, useValue: { dismiss } }] });
  const fixture = TestBed.createComponent(SearchFilterComponent);
  const groups = [
    group('起飞时间', '', '上午'),
    group('航空公司', 'all', 'CA', 'MU'),
    group('舱位', 'Y,W,C,F', 'F'),
  ];
  fixture.componentRef.setInput('filterSource', groups);
  await fixture.whenStable();
  const root: HTMLElement = fixture.nativeElement;
  // Finds a button by its exact trimmed text, so a text should belong to one button at a time. If
  // several match, the first in the document is clicked.
  const tap = async (text: string) => {
    [...root.querySelectorAll('button')].find(button => button.textContent!.trim() === text)!.click();
    await fixture.whenStable();
  };
  const ticked = () => [...root.querySelectorAll('[aria-checked=true]')].map(row => row.textContent!.trim());
  const chips = () => [...root.querySelectorAll('.chip')].map(chip => chip.textContent!.trim());
  return { fixture, root, groups, dismiss, tap, ticked, chips };
}

// The three groups use different keys for their first item. None of them may produce a chip, since
// the component recognises this item by its position.
it('starts without chips, whatever key the no-limit items have', async () => {
  const { chips, groups } = await setUp();
  expect(chips()).toEqual([]);
  expect(groups.map(({ isSelected }) => isSelected)).toEqual([false, false, false]);
});

it('ticking a choice unticks the no-limit item of its group, and the other way round', async () => {
  const { root, groups, tap, ticked, chips } = await setUp();
  await tap('航空公司');
  expect(root.querySelectorAll('.logo')).toHaveLength(2);
  await tap('CA');
  await tap('MU');
  expect([ticked(), chips(), groups[1].isSelected]).toEqual([['CA', 'MU'], ['CA', 'MU'], true]);
  await tap('不限');
  expect([ticked(), chips()]).toEqual([['不限'], []]);
  // The no-limit item is already ticked here. Tapping it again must not untick it, unlike the
  // other choices.
  await tap('不限');
  expect(ticked()).toEqual(['不限']);
  await tap('CA');
  // The second tap removes the only choice of the group, so the no-limit item has to come back by
  // itself.
  await tap('CA');
  expect([ticked(), groups[1].isSelected]).toEqual([['不限'], false]);
});

it('removing the last chip, or clearing the filters, leaves nothing ticked', async () => {
  const { fixture, root, groups, tap, ticked } = await setUp();
  await tap('航空公司');
  await tap('CA');
  root.querySelector<HTMLElement>('.chip button')!.click();
  await fixture.whenStable();
  // Removing a chip doesn't tick the no-limit item again, whereas unticking the last choice in the
  // list does.
  expect([ticked(), groups[1].isSelected]).toEqual([[], false]);
  await tap('清空筛选');
  expect(root.querySelector('.active')!.textContent!.trim()).toBe('起飞时间');
  expect(groups.flatMap(({ items }) => items).some(item => item.isSelected)).toBe(false);
});

it('keeps the open group when the page renews its list, and returns the records of the page', async () => {
  const { fixture, root, groups, dismiss, tap } = await setUp();
  await tap('舱位');
  // Without the first group, "舱位" moves from index 2 to 1. It stays open because the component
  // looks for its name and not its position.
  fixture.componentRef.setInput('filterSource', groups.slice(1));
  await fixture.whenStable();
  expect(root.querySelector('.active')!.textContent!.trim()).toBe('舱位');
  await tap('确定');
  expect(dismiss).toHaveBeenCalledWith({ data: { filters: groups.slice(1), action: 'done' } });
});

it('opens each group at its first option, and keeps the place in the open one', async () => {
  const { fixture, root, groups, tap } = await setUp();
  const items = root.querySelector('.items')!;
  items.scrollTop = 90;
  await tap('上午');
  // The copy matters: a signal input ignores the same array, so the component would not set itself
  // up again and the test would prove nothing.
  fixture.componentRef.setInput('filterSource', [...groups]);
  await fixture.whenStable();
  expect(items.scrollTop).toBe(90);
  await tap('航空公司');
  expect(items.scrollTop).toBe(0);
});
