import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import { IntHotelCityHttpService } from '../../int-hotel-city-http.service';
import { IntHotelSearchService } from '../int-hotel-search.service';
import { IntCityListPage } from './int-city-list.page';
import { IntHotelCityService } from './int-hotel-city.service';

const london = (cityCode: string, cityLongNameCn: string) => ({
  cityCode,
  cityNameCn: '伦敦',
  cityName: 'London',
  cityLongNameCn,
});
const [british, canadian] = [london('LON', '伦敦，英国'), london('YXU', '伦敦，加拿大')];

it.each([
  ['another has the same name', { cities: [british], hotCities: [] }],
  ['the usual cities failed to load', null],
])('a recent city shows its long name and is chosen by its code if %s', async (_, group) => {
  const updateCity = vi.fn();
  const cities = { group$: of(group), isFetching: () => false, error: () => undefined };
  TestBed.configureTestingModule({
    providers: [
      { provide: IntHotelCityService, useValue: cities },
      { provide: IntHotelCityHttpService, useValue: { search: () => of({ content: [british, canadian] }) } },
      { provide: IntHotelSearchService, useValue: { updateCity } },
      { provide: StorageService, useValue: { getValue: async () => [canadian], saveValue: vi.fn() } },
      { provide: ToastService, useValue: {} },
      { provide: CommonInfoService, useValue: { getServiceNumber: () => of('') } },
      { provide: RouterService, useValue: { back: vi.fn(), getCurrentUrl: () => '' } },
      { provide: LoadingService, useValue: { cover: (_: string, answer$: unknown) => answer$ } },
    ],
  });
  const fixture = TestBed.createComponent(IntCityListPage);
  await fixture.componentInstance.ionViewWillEnter();
  await fixture.whenStable();
  const recent: HTMLElement = fixture.nativeElement.querySelector('app-grid-select button');
  expect(recent.textContent).toBe('伦敦，加拿大');
  recent.click();
  await vi.waitFor(() => expect(updateCity).toHaveBeenCalledWith(canadian));
});
