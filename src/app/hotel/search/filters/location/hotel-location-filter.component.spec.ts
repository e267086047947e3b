/*
 * Renders the location filter with stubbed city and search services, clicks the button labelled 确定
 * and compares the arguments of the last `updateLocationParams` call. No place is tapped: the
 * choice that gets confirmed is the one the component derives from the search context of each
 * case.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { HotelCityListService } from '@app/shared/resources/hotel-city-list.service';
import type { HotelSearchContext } from '../../../records';
import { HotelSearchService } from '../../hotel-search.service';
import { HotelLocationFilterComponent } from './hotel-location-filter.component';

const district = { name: '武侯区', code: '510107' };

it.each<[string, HotelSearchContext, unknown[]]>([
  [
    'searches again for the chosen place',
    { locationType: 'District', searchParams: { condition: { position: '武侯区' } } },
    [district, 'District'],
  ],
  [
    'removes a point of interest if no place is chosen',
    { locationType: 'Poi', searchParams: { condition: { position: '环球中心' } } },
    [undefined, undefined],
  ],
])('"确定" in the filter for places %s', async (_case, searchContext, expected) => {
  const updateLocationParams = vi.fn();
  // `of` emits as soon as it is subscribed to, so the search params are known before the choice is
  // first computed.
  const watchSearchParams = () => of(searchContext.searchParams);
  TestBed.configureTestingModule({
    providers: [
      { provide: HotelCityListService, useValue: { getCityBaseInfo: () => of({ counties: [district] }) } },
      { provide: HotelSearchService, useValue: { searchContext, watchSearchParams, updateLocationParams } },
    ],
  });
  const fixture = TestBed.createComponent(HotelLocationFilterComponent);
  await fixture.whenStable();
  const buttons = [...(fixture.nativeElement as HTMLElement).querySelectorAll<HTMLElement>('ion-button')];
  buttons.find(button => button.textContent?.includes('确定'))!.click();
  // The first argument has the name and code only; the type of the place goes separately as the
  // second. `Poi` matches no group, so both are undefined there.
  expect(updateLocationParams.mock.lastCall).toEqual(expected);
});
