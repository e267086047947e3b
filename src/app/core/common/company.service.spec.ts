import { Location } from '@angular/common';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter, withHashLocation } from '@angular/router';
import { CompanyService } from './company.service';

describe('co-branded edition', () => {
  beforeEach(() =>
    TestBed.configureTestingModule({
      providers: [provideRouter([{ path: '**', children: [] }], withHashLocation())],
    }),
  );

  it.each([
    ['https://a.example/?company=fl#/tabs', 'fl', '枫岭澄岚商旅'],
    ['https://a.example/#/tabs/tmc?company=fl', 'fl', '枫岭澄岚商旅'],
    ['https://a.example/?other=fl', undefined, '澄岚商旅'],
  ])('reads %s', (url, company, title) => {
    const service = TestBed.inject(CompanyService);
    service.checkStartUrl(url);
    expect([service.company, service.isCoCompany(), document.title]).toEqual([company, !!company, title]);
  });

  it('stays in the address without a new history entry', async () => {
    const router = TestBed.inject(Router);
    TestBed.inject(CompanyService).checkStartUrl('/?company=f%26l');
    await router.navigateByUrl('/tabs/tmc');
    const before = history.length;
    expect(TestBed.inject(Location).path()).toBe('/tabs/tmc?company=f%26l');
    expect(history.length).toBe(before);
  });
});
