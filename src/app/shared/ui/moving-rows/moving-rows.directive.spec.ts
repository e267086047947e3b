import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ignoreEarlyTaps } from '@app/core/feedback/early-taps';
import { MovingRowsDirective } from './moving-rows.directive';

@Component({
  imports: [MovingRowsDirective],
  template: `
    <div [movingRows]="rows()">
      @for (row of rows(); track row.id) {
        <button type="button" (click)="tapped.push(row.id)">{{ row.id }}</button>
      }
    </div>
  `,
})
class TravellersPage {
  readonly rows = signal([{ id: '孙晓岚' }, { id: '李明' }]);
  readonly tapped: string[] = [];
}

beforeAll(ignoreEarlyTaps);
afterEach(() => vi.restoreAllMocks());

it.each([
  ['the first row was deleted', ['李明'], ['李明']],
  ['a new row came first', ['周予安', '孙晓岚', '李明'], ['周予安']],
  ['all rows were replaced', ['周予安', '许念'], ['周予安']],
  ['a row was added at the end', ['孙晓岚', '李明', '周予安'], ['孙晓岚', '孙晓岚']],
  ['the rows have only been loaded again', ['孙晓岚', '李明'], ['孙晓岚', '孙晓岚']],
])('after %s, the list takes the taps that the user means', async (_name, ids, expected) => {
  const now = vi.spyOn(performance, 'now').mockReturnValue(10_000);
  const fixture = TestBed.createComponent(TravellersPage);
  await fixture.whenStable();
  const { rows, tapped } = fixture.componentInstance;
  rows.set(ids.map(id => ({ id })));
  await fixture.whenStable();
  const first: HTMLElement = fixture.nativeElement.querySelector('button');
  const tap = () => first.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1 }));
  now.mockReturnValue(10_400);
  tap();
  now.mockReturnValue(10_600);
  tap();
  expect(tapped).toEqual(expected);
});

it('a key works at once', async () => {
  const fixture = TestBed.createComponent(TravellersPage);
  await fixture.whenStable();
  const { rows, tapped } = fixture.componentInstance;
  rows.set([{ id: '李明' }]);
  await fixture.whenStable();
  fixture.nativeElement.querySelector('button').click();
  expect(tapped).toEqual(['李明']);
});
