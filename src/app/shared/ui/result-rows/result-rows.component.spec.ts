import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { Row } from '../moving-rows/moving-rows.directive';
import { ResultRowsComponent } from './result-rows.component';

@Component({
  imports: [ResultRowsComponent],
  template: `
    <app-result-rows [items]="trains()" order="" [rowHeight]="100"><ng-template /></app-result-rows>
  `,
})
class TrainsPage {
  readonly trains = signal<Row[]>(['G1', 'G2', 'G3', 'G4', 'G5', 'G6']);
}

async function openScrolled(trains?: Row[]) {
  const fixture = TestBed.createComponent(TrainsPage);
  if (trains) fixture.componentInstance.trains.set(trains);
  await fixture.whenStable();
  const scroller: HTMLElement = fixture.nativeElement.querySelector('.ion-content-scroll-host');
  scroller.scrollTop = 330;
  return { fixture, scroller };
}

it.each([
  ['the first two trains have left', ['G3', 'G4', 'G5', 'G6'], 130],
  ['all trains up to the first visible one have left', ['G5', 'G6'], 0],
  ['only the first visible train is sold out', ['G1', 'G2', 'G3', 'G5', 'G6'], 230],
  ["the first visible train can't be booked any more", ['G1', 'G2', 'G3', 'G5', 'G6', 'G4'], 230],
  ['the first visible train has become the cheapest', ['G4', 'G1', 'G2', 'G3', 'G5', 'G6'], 330],
  ['a new train comes first', ['G0', 'G1', 'G2', 'G3', 'G4', 'G5', 'G6'], 430],
  ['the same trains have loaded again', ['G1', 'G2', 'G3', 'G4', 'G5', 'G6'], 330],
  ['all trains are others', ['D1', 'D2', 'D3', 'D4', 'D5', 'D6'], 330],
])('a list scrolled by 330 px: if %s, it shows %j from %d px', async (_name, trains, expected) => {
  const { fixture, scroller } = await openScrolled();
  fixture.componentInstance.trains.set(trains);
  await fixture.whenStable();
  expect(scroller.scrollTop).toBe(expected);
});

it('after all trains on the screen have left, a list shows the next ones', async () => {
  const trains = Array.from({ length: 20 }, (_, index) => `G${index}`);
  const { fixture, scroller } = await openScrolled(trains);
  fixture.componentInstance.trains.set(trains.slice(15));
  await fixture.whenStable();
  expect(scroller.scrollTop).toBe(0);
});

it('a list keeps its place if it contains a train twice, to two stations of the same city', async () => {
  const trains = ['AOH', 'SNH', 'SHH'].flatMap(toStationCode =>
    ['G1', 'G3'].map(trainNo => ({ trainNo, fromStationCode: 'VNP', toStationCode })),
  );
  const { fixture, scroller } = await openScrolled(trains);
  fixture.componentInstance.trains.set([...trains]);
  await fixture.whenStable();
  expect(scroller.scrollTop).toBe(330);
});
