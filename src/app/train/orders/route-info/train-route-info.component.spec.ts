import { TestBed } from '@angular/core/testing';
import type { TrainInfo } from '../../search-records';
import { TrainRouteInfoComponent } from './train-route-info.component';

it('a night train over the end of the year shows both days, and a tap emits its stop query', async () => {
  const fixture = TestBed.createComponent(TrainRouteInfoComponent);
  const page: HTMLElement = fixture.nativeElement;
  await fixture.whenStable();
  expect(page.textContent).toBe('');
  fixture.componentRef.setInput('train', {
    trainNo: 'D33',
    fromStation: '北京南',
    fromStationCode: 'VNP',
    toStation: '上海',
    toStationCode: 'SHH',
    fromTime: '22:30',
    toTime: '07:32',
    runTimeSpan: '540',
    canBuyNow: true,
  } as TrainInfo);
  fixture.componentRef.setInput('departureDate', '2026-12-31');
  await fixture.whenStable();
  for (const text of ['22:30', '12月31日', '07:32', '+1', '01月01日', '约9小时']) {
    expect(page.textContent).toContain(text);
  }
  // A tap on the travel time opens the stops, too.
  expect(page.querySelector('button')!.textContent).toContain('约9小时');
  fixture.componentRef.setInput('train', { ...fixture.componentInstance.train(), canBuyNow: false });
  await fixture.whenStable();
  expect(page.textContent).not.toContain('约9小时');
  const listener = vi.fn();
  fixture.componentInstance.showStopList.subscribe(listener);
  page.querySelector('button')!.click();
  expect(listener).toHaveBeenCalledWith({ trainNo: 'D33', fromStation: 'VNP', toStation: 'SHH' });
});
