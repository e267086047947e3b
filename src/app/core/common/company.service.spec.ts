/*
 * Checks both directions of the `company` parameter: read from the start address, and written into
 * the addresses of later pages. The second part runs the real router with the app's own location
 * strategy, since the two must agree on what each of them sees.
 */
import { BrowserPlatformLocation, Location, LocationStrategy, PlatformLocation } from '@angular/common';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { OverlaysFirstLocationStrategy } from '../navigation/overlays-first-location-strategy';
import { CompanyService } from './company.service';

describe('co-branded edition', () => {
  // `TestBed` would otherwise supply a mock platform location, and `location.hash` would not
  // follow the navigation.
  beforeEach(() =>
    TestBed.configureTestingModule({
      providers: [
        provideRouter([{ path: '**', children: [] }]),
        { provide: PlatformLocation, useClass: BrowserPlatformLocation },
        { provide: LocationStrategy, useClass: OverlaysFirstLocationStrategy },
      ],
    }),
  );

  it.each([
    ['https://a.example/?company=fl#/tabs', 'fl', '枫岭澄岚商旅'],
    ['https://a.example/#/tabs/tmc?company=fl', 'fl', '枫岭澄岚商旅'],
    ['https://a.example/?other=fl', undefined, '澄岚商旅'],
  ])('the start address %s sets company and title', (url, company, title) => {
    const service = TestBed.inject(CompanyService);
    service.checkStartUrl(url);
    expect([service.company, service.isCoCompany(), document.title]).toEqual([company, !!company, title]);
  });

  // The company is "f&l": its ampersand has to be encoded again as "%26", or it would start
  // another parameter. The parameter goes before the fragment "#UnPaid".
  it.each([
    ['/tabs/tmc', '#/tabs/tmc?company=f%26l'],
    ['/tabs/tmc/orders?index=1#UnPaid', '#/tabs/tmc/orders?index=1&company=f%26l#UnPaid'],
  ])('the address of %s keeps the company, but the router does not see it', async (page, address) => {
    const router = TestBed.inject(Router);
    TestBed.inject(CompanyService).checkStartUrl('/?company=f%26l');
    await router.navigateByUrl(page);
    expect(location.hash).toBe(address);
    expect([router.url, TestBed.inject(Location).path(true)]).toEqual([page, page]);
  });
});
