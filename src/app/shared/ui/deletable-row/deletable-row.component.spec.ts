/*
 * Tests both ways to delete a row: the option behind it, and the separate button after it. The
 * first test plays a double tap on a list of two rows with a frozen clock. The second creates a
 * single row and replaces the alert by one that agrees at once.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AlertService } from '@app/core/feedback/alert.service';
import { ignoreEarlyTaps } from '@app/core/feedback/early-taps';
import { MovingRowsDirective } from '../moving-rows/moving-rows.directive';
import { DeletableRowComponent } from './deletable-row.component';

@Component({
  imports: [DeletableRowComponent, MovingRowsDirective],
  template: `
    <div [movingRows]="rows()">
      @for (row of rows(); track row.id) {
        <app-deletable-row [name]="row.id" (delete)="rows.set([{ id: '李明' }])">
          <button type="button" (click)="opened.push(row.id)">{{ row.id }}</button>
        </app-deletable-row>
      }
    </div>
  `,
})
class HostComponent {
  /**
   * The delete handler leaves only 李明. Rows are tracked by id, so that row keeps its element and
   * moves up.
   */
  readonly rows = signal([{ id: '孙晓岚' }, { id: '李明' }]);
  readonly opened: string[] = [];
}

beforeAll(ignoreEarlyTaps);

it('the second tap of a double tap on 删除 does not open the next row, a later tap does', async () => {
  // The clock stands still until the test sets it again, so the two taps come 200 ms and 800 ms
  // after the deletion.
  const now = vi.spyOn(performance, 'now').mockReturnValue(10_000);
  const fixture = TestBed.createComponent(HostComponent);
  await fixture.whenStable();
  const root: HTMLElement = fixture.nativeElement;
  root.querySelector<HTMLElement>('ion-item-option')!.click();
  await fixture.whenStable();
  const next = root.querySelector('button')!;
  // A real tap has detail 1. A call of `click()` would send 0, like a click from the keyboard.
  const tap = () => next.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1 }));
  now.mockReturnValue(10_200);
  tap();
  expect(fixture.componentInstance.opened).toEqual([]);
  now.mockReturnValue(10_800);
  tap();
  expect(fixture.componentInstance.opened).toEqual(['李明']);
});

it.each([
  [false, '确定删除孙晓岚？'],
  [true, undefined],
])(
  'a button deletes the row without sliding; confirmed by the page itself: %s',
  async (skipConfirm, question) => {
    const showCustomMessageAlert = vi.fn(({ okCallback }) => okCallback());
    TestBed.configureTestingModule({
      providers: [{ provide: AlertService, useValue: { showCustomMessageAlert } }],
    });
    const fixture = TestBed.createComponent(DeletableRowComponent);
    fixture.componentRef.setInput('name', '孙晓岚');
    fixture.componentRef.setInput('skipConfirm', skipConfirm);
    await fixture.whenStable();
    const deleted = vi.fn();
    fixture.componentInstance.delete.subscribe(deleted);
    fixture.nativeElement.querySelector('[aria-label="删除孙晓岚"]').click();
    // With `skipConfirm` the alert isn't called, so `calls[0]` is missing and the title reads as
    // undefined.
    expect(showCustomMessageAlert.mock.calls[0]?.[0].title).toBe(question);
    expect(deleted).toHaveBeenCalledOnce();
  },
);
