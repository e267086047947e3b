/*
 * Checks the city page with its real template and city service, while the requests, storage and
 * navigation are replaced. The tests set the answer for the usual cities, open the page with
 * `openPage` and look at the text or tap a city. Two cities with the same short name show whether
 * the page tells them apart by code.
 */
import { TestBed } from '@angular/core/testing';
import { of, throwError } from 'rxjs';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { RecentPickKeys } from '@app/core/constants/cache-keys';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import { VersionService } from '@app/shared/resources/version.service';
import { IntHotelCityHttpService } from '../../int-hotel-city-http.service';
import { IntHotelSearchService } from '../int-hotel-search.service';
import { IntCityListPage } from './int-city-list.page';

const london = (cityCode: string, cityLongNameCn: string) => ({
  cityCode,
  cityNameCn: '伦敦',
  cityName: 'London',
  cityLongNameCn,
});
const [british, canadian] = [london('LON', '伦敦，英国'), london('YXU', '伦敦，加拿大')];

const updateCity = vi.fn();
const getUsualIntHotelCities = vi.fn();

// `updateCity` is shared by all tests. Without clearing it, the second row below could pass
// because of the call in the first.
beforeEach(() => {
  updateCity.mockClear();
  // Only the Canadian city was chosen before, while a search by name finds the British one first.
  // Picking by name would therefore select the wrong city.
  const recent = async (key: string) => (key === RecentPickKeys.intHotelCity ? [canadian] : undefined);
  const search = () => of({ content: [british, canadian] });
  TestBed.configureTestingModule({
    providers: [
      { provide: IntHotelCityHttpService, useValue: { getUsualIntHotelCities, search } },
      { provide: IntHotelSearchService, useValue: { updateCity } },
      { provide: StorageService, useValue: { getValue: recent, saveValue: vi.fn() } },
      { provide: VersionService, useValue: {} },
      { provide: ToastService, useValue: {} },
      { provide: CommonInfoService, useValue: { getServiceNumber: () => of('') } },
      { provide: RouterService, useValue: { back: vi.fn(), getCurrentUrl: () => '' } },
      { provide: LoadingService, useValue: { cover: (_: string, answer$: unknown) => answer$ } },
    ],
  });
});

/**
 * Outside an Ionic outlet nothing calls `ionViewWillEnter`, so the test does it itself.
 */
async function openPage(): Promise<HTMLElement> {
  const fixture = TestBed.createComponent(IntCityListPage);
  await fixture.componentInstance.ionViewWillEnter();
  await fixture.whenStable();
  return fixture.nativeElement;
}

// In the first row the loaded list lacks the recent city, so the page looks it up. In the second
// there is no list, and the stored city is taken directly.
it.each([
  ['another has the same name', { cities: [british] }],
  ['the usual cities failed to load', {}],
])('a recent city shows its long name and is chosen by its code if %s', async (_, answer) => {
  getUsualIntHotelCities.mockReturnValue(of(answer));
  const recent = (await openPage()).querySelector<HTMLElement>('app-grid-select button')!;
  expect(recent.textContent).toBe('伦敦，加拿大');
  recent.click();
  // The choice may first wait for the lookup, so the call doesn't have to follow the tap
  // immediately.
  await vi.waitFor(() => expect(updateCity).toHaveBeenCalledWith(canadian));
});

it('loads the cities at each visit until it has them, and shows no refusal of an earlier visit', async () => {
  const refusal = new AppError(ErrorType.business, 7, '系统升级中');
  const texts = [];
  // Each round creates a new page, but the city service stays the same, as in the app. The last
  // answer is empty, yet the cities of the third visit must still be shown.
  for (const answer of [throwError(() => refusal), of({}), of({ cities: [british] }), of({})]) {
    getUsualIntHotelCities.mockReturnValue(answer);
    texts.push((await openPage()).textContent);
  }
  expect(texts).toEqual([
    expect.stringContaining('系统升级中'),
    expect.not.stringContaining('系统升级中'),
    expect.stringContaining('伦敦，英国'),
    expect.stringContaining('伦敦，英国'),
  ]);
});
