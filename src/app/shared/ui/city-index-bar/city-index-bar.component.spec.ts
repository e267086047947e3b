/*
 * Checks the grouping and the row geometry directly with small lists, and then the rendered
 * component inside a host page. The host page supplies its own row template and writes each output
 * it hears into one list, so the last test sees both what is emitted and in which order.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { CityIndexItem, groupCities, RowPositions } from './city-groups';
import { CityIndexBarItemDirective } from './city-index-bar-item.directive';
import { CityIndexBarComponent } from './city-index-bar.component';

const city = (value: string, letter?: string): CityIndexItem => ({ key: value, value, letter });
const cities = [city('北京', 'beijing'), city('保定', 'Baoding'), city('未知'), city('上海', 'shanghai')];

// The result is keyed by the upper-case first letter, so `beijing` and `Baoding` share "B". A city
// without `letter` gets the key "".
it('groups by the first letter; entries without one are a group of their own', () => {
  const { groupKeys, indexMap, keysMap } = groupCities([...cities, city('包头', 'baotou')]);
  expect(groupKeys).toEqual(['B', '', 'S']);
  expect([...indexMap]).toEqual([
    ['B', 0],
    ['', 2],
    ['S', 3],
  ]);
  // Row 4 is a "B" city again, but its group already has its header at row 0. A repeated letter
  // must not create a second header.
  expect(keysMap.get(4)).toBeUndefined();
});

it('finds each row at its position between the headers', () => {
  const keysMap = new Map([
    [0, 'A'],
    [1000, 'B'],
    [2999, 'C'],
  ]);
  const positions = new RowPositions(3000, keysMap, 48);
  // One header of 30 px, that of "A", lies above row 1000. The header of "B" belongs to row 1000
  // itself and does not count yet.
  expect(positions.topOf(1000)).toBe(1000 * 48 + 30);
  expect(positions.topOf(3000)).toBe(3000 * 48 + 90);
  for (const row of [0, 1, 999, 1000, 1001, 2999]) {
    expect(positions.rowAt(positions.topOf(row))).toBe(row);
    // The last pixel before the next row still belongs to this row, also where the next row brings
    // a header.
    expect(positions.rowAt(positions.topOf(row + 1) - 1)).toBe(row);
  }
  // A position above the list, as before the user has scrolled down to it, gives the first row.
  expect(positions.rowAt(-500)).toBe(0);
});

@Component({
  imports: [CityIndexBarComponent, CityIndexBarItemDirective],
  template: `
    <app-city-index-bar
      [historySelectList]="recent"
      [cityList]="cities"
      (select)="taps.push('any ' + $event.value)"
      (selectHistory)="taps.push('recent ' + $event.value)"
      (selectCity)="taps.push('city ' + $event.value)"
    >
      <ng-template cityIndexBarItem let-item>{{ item.value }}市</ng-template>
    </app-city-index-bar>
  `,
})
class PickerPage {
  readonly recent = [city('杭州')];
  readonly cities = cities;
  readonly taps: string[] = [];
}

it("draws rows with the page's template and emits each tap on two outputs", async () => {
  const fixture = TestBed.createComponent(PickerPage);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  const titles = [...page.querySelectorAll('h2')].map(title => title.textContent);
  expect(titles).toEqual(['最近搜索', '字母索引']);

  // Finding "上海市" proves that the page's template was used, since the suffix comes from there.
  // "杭州" is a recent selection and is found without it.
  const tap = (text: string) =>
    [...page.querySelectorAll<HTMLElement>('button, .city')]
      .find(it => it.textContent?.trim() === text)!
      .click();
  tap('杭州');
  tap('上海市');
  expect(fixture.componentInstance.taps).toEqual(['any 杭州', 'recent 杭州', 'any 上海', 'city 上海']);
});
