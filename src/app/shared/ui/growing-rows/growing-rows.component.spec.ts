/*
 * Drives a growing list through a small page whose signals hold the rows and the search text. A
 * fake `IntersectionObserver` lets the test decide when the end of the list comes into view,
 * because no real scrolling takes place.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { GrowingRowsComponent } from './growing-rows.component';

const rows = (count: number) => Array.from({ length: count }, (_, index) => ({ id: `${index}` }));

@Component({
  imports: [GrowingRowsComponent],
  template: `
    <app-growing-rows [rows]="rows()" [search]="keyword()">
      <ng-template let-row
        ><b>{{ row.id }}</b></ng-template
      >
    </app-growing-rows>
  `,
})
class DepartmentsPage {
  readonly rows = signal(rows(50));
  readonly keyword = signal('');
}

afterEach(() => vi.unstubAllGlobals());

it('draws further rows as the user comes near them, keeps them, and starts again for another search', async () => {
  let comeNear = () => {};
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      constructor(callback: (entries: { isIntersecting: boolean }[]) => void) {
        comeNear = () => callback([{ isIntersecting: true }]);
      }
      observe(): void {}
      disconnect(): void {
        // A disconnected observer reports nothing more, so `comeNear` reaches only the observer
        // that was created last and is still connected.
        comeNear = () => {};
      }
    },
  );
  const fixture = TestBed.createComponent(DepartmentsPage);
  const drawn = async () => {
    await fixture.whenStable();
    return fixture.nativeElement.querySelectorAll('b').length;
  };
  expect(await drawn()).toBe(20);
  comeNear();
  expect(await drawn()).toBe(40);
  // The new rows have the same ids but are other objects. Only a new search resets the count, so
  // 40 rows stay.
  fixture.componentInstance.rows.set(rows(49));
  expect(await drawn()).toBe(40);
  comeNear();
  // The count is now 60, but `slice` ends at the 49 rows that exist.
  expect(await drawn()).toBe(49);
  fixture.componentInstance.keyword.set('销售');
  expect(await drawn()).toBe(20);
});
