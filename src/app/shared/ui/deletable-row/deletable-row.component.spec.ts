import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AlertService } from '@app/core/feedback/alert.service';
import { DeletableRowComponent } from './deletable-row.component';

@Component({
  imports: [DeletableRowComponent],
  template: `
    @for (name of names(); track name) {
      <app-deletable-row [name]="name" (delete)="names.set(['李明'])">
        <button type="button" (click)="opened.push(name)">{{ name }}</button>
      </app-deletable-row>
    }
  `,
})
class HostComponent {
  readonly names = signal(['孙晓岚', '李明']);
  readonly opened: string[] = [];
}

/**
 * Each test starts 10 seconds after the previous one. Otherwise, a deletion in one test would block the taps
 * of the next.
 */
let start = 0;
const now = vi.spyOn(performance, 'now');
beforeEach(() => {
  start += 10_000;
  now.mockReturnValue(start);
});

it('the second tap of a double tap on 删除 does not open the next row, a later tap does', async () => {
  const fixture = TestBed.createComponent(HostComponent);
  await fixture.whenStable();
  const root: HTMLElement = fixture.nativeElement;
  root.querySelector<HTMLElement>('ion-item-option')!.click();
  await fixture.whenStable();
  const next = root.querySelector('button')!;
  now.mockReturnValue(start + 200);
  next.click();
  expect(fixture.componentInstance.opened).toEqual([]);
  now.mockReturnValue(start + 800);
  next.click();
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
    expect(showCustomMessageAlert.mock.calls[0]?.[0].title).toBe(question);
    expect(deleted).toHaveBeenCalledOnce();
  },
);
