/*
 * Checks that a tap on a suggestion wins over text which the search bar emits afterwards. Both
 * tests tap through onSelectKeyword, wait until back has been called, and then call by hand the
 * handler that the late event would reach. The page is built without its template, so nothing but
 * these calls drives it.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { RouterService } from '@app/core/navigation/router.service';
import { HotelCityListService } from '@app/shared/resources/hotel-city-list.service';
import { HotelBrandListService } from '../hotel-brand-list.service';
import { HotelSearchService } from '../hotel-search.service';
import { HotelSearchPickerPage } from './hotel-search-picker.page';

function setUp() {
  const place = { url: '/tabs/tmc/hotel/search-condition' };
  // Going back also changes the URL that getCurrentUrl reports, as a real navigation would.
  // Without this the page would still seem to be open when the late text arrives.
  const back = vi.fn(async () => void (place.url = '/tabs/tmc/hotel/list'));
  const search = { forgetKeyWord: vi.fn(), updateKeyWord: vi.fn(), updateLocationParams: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      { provide: Router, useValue: { currentNavigation: () => null } },
      { provide: RouterService, useValue: { getCurrentUrl: () => place.url, back } },
      { provide: HotelSearchService, useValue: { ...search, keyWord: '环球中心' } },
      { provide: HotelBrandListService, useValue: {} },
      { provide: HotelCityListService, useValue: {} },
    ],
  });
  TestBed.overrideComponent(HotelSearchPickerPage, { set: { template: '', imports: [] } });
  // The spread puts the same mock functions into the service and into this result, so the tests
  // see the calls that the page makes.
  return { page: TestBed.createComponent(HotelSearchPickerPage).componentInstance, back, ...search };
}

it('closes once if the user taps a suggestion right after the search key', async () => {
  const { page, back, updateKeyWord, updateLocationParams } = setUp();
  page['onSelectKeyword']({ name: '高新区软件园', tipWordType: 'BusinessZone' });
  await vi.waitFor(() => expect(back).toHaveBeenCalledOnce());
  // The search bar emits the submitted text half a second later, while the page is still closing.
  await new Promise(done => setTimeout(done));
  page['onSubmit']('软件园');
  expect(updateLocationParams).toHaveBeenCalledOnce();
  expect(updateKeyWord).not.toHaveBeenCalled();
  expect(back).toHaveBeenCalledOnce();
});

it('keeps the chosen point of interest if the user has deleted the text right before the tap', async () => {
  const { page, back, updateKeyWord, updateLocationParams } = setUp();
  // The search still holds "环球中心", so the shorter text counts as typed over, and selectItem calls
  // forgetKeyWord before it sets the place.
  page['keyWord'].set('环球');
  page['onSelectKeyword']({ name: '环球中心', tipWordType: 'Poi' });
  await vi.waitFor(() => expect(back).toHaveBeenCalledOnce());
  // The search bar emits the empty text half a second later, while the page is still closing.
  await new Promise(done => setTimeout(done));
  // The empty text differs from "环球", so the comparison in startSearch does not stop it, only
  // isChosen does. Otherwise updateKeyWord would run, as the search has a keyword.
  page['startSearch']('');
  expect(updateLocationParams).toHaveBeenCalledOnce();
  expect(updateKeyWord).not.toHaveBeenCalled();
});
