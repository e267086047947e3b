import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { DeletableRowComponent } from './deletable-row.component';

@Component({
  imports: [DeletableRowComponent],
  template: `
    @for (name of names(); track name) {
      <app-deletable-row (delete)="names.set(['李明'])">
        <button type="button" (click)="opened.push(name)">{{ name }}</button>
      </app-deletable-row>
    }
  `,
})
class HostComponent {
  readonly names = signal(['孙晓岚', '李明']);
  readonly opened: string[] = [];
}

it('the second tap on 删除 does not open the next row, a later one does', async () => {
  const now = vi.spyOn(performance, 'now').mockReturnValue(1000);
  const fixture = TestBed.createComponent(HostComponent);
  await fixture.whenStable();
  const root: HTMLElement = fixture.nativeElement;
  root.querySelector<HTMLElement>('ion-item-option')!.click();
  await fixture.whenStable();
  const next = root.querySelector('button')!;
  now.mockReturnValue(1200);
  next.click();
  expect(fixture.componentInstance.opened).toEqual([]);
  now.mockReturnValue(1800);
  next.click();
  expect(fixture.componentInstance.opened).toEqual(['李明']);
  now.mockRestore();
});
