/*
 * Tests when the hotel list sends a keyword search. A stub replaces the HTTP service and records
 * the keyword of every request, while fake timers step through the pause after typing.
 */
import { TestBed } from '@angular/core/testing';
import { of, throwError } from 'rxjs';
import { AppError, ErrorType } from '@app/core/http/app-error';
import type { IntHotelSearchRequest } from '../../records';
import { IntHotelSearchHttpService } from '../../int-hotel-search-http.service';
import { IntHotelSearchService } from '../int-hotel-search.service';
import { IntHotelListPage } from './int-hotel-list.page';

it('searches for a keyword after a pause, or at once and a single time if the user presses the search key', async () => {
  const keywords: unknown[] = [];
  const search = ({ filter }: IntHotelSearchRequest) => {
    keywords.push(filter?.hotelKeyWord);
    // A failed search must not be repeated after the pause.
    return filter?.hotelKeyWord === 'Hilton'
      ? throwError(() => new AppError(ErrorType.business, 1, '系统繁忙'))
      : of({ hotels: [] });
  };
  TestBed.configureTestingModule({
    providers: [{ provide: IntHotelSearchHttpService, useValue: { search } }],
  });
  // The cast lets an empty context pass, since the stub reads nothing but the keyword of the
  // filter.
  TestBed.inject(IntHotelSearchService).searchContext = {} as IntHotelSearchRequest;
  // Must come before the page is created, so that the timers which the page starts are fake ones.
  vi.useFakeTimers();
  const fixture = TestBed.createComponent(IntHotelListPage);
  fixture.detectChanges();
  const page: HTMLElement = fixture.nativeElement;
  const type = (value: string) =>
    page.querySelector('ion-input')!.dispatchEvent(new CustomEvent('ionInput', { detail: { value } }));

  type('Hil');
  // The pause lasts 1500 ms: after 1499 ms only the first request without a keyword exists, and
  // one more millisecond sends 'Hil'.
  await vi.advanceTimersByTimeAsync(1499);
  expect(keywords).toEqual([undefined]);
  await vi.advanceTimersByTimeAsync(1);
  expect(keywords).toEqual([undefined, 'Hil']);

  type('Hilton');
  page.querySelector('form')!.dispatchEvent(new Event('submit', { cancelable: true }));
  await vi.advanceTimersByTimeAsync(500);
  expect(keywords).toEqual([undefined, 'Hil', 'Hilton']);
  // Now 2500 ms have passed since the key press, so a search still waiting for its pause would
  // appear as a fourth entry.
  await vi.advanceTimersByTimeAsync(2000);
  expect(keywords).toHaveLength(3);
});
