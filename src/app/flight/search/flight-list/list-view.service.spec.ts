/*
 * Runs the real `ListViewService` on two made-up flights and checks when it reports a chosen
 * filter. `openList` starts the service as for a new booking, and the `choose` function it returns
 * goes through the same steps as the filter panel: open, mark, confirm. The expectations then read
 * the service's signals, which recompute after each step.
 */
import { TestBed } from '@angular/core/testing';
import type { FlightInfo } from '../../shared/flight-records';
import { FlightSearchVariant } from '../flight-search-variant';
import { ListViewService } from './list-view.service';

const flight = (airline: string, time: string) =>
  ({
    airline,
    airlineName: airline,
    departure: { airportCode: 'SHA', airportName: '虹桥', dateTime: `2027-01-04 ${time}` },
    arrival: { airportCode: 'PEK', airportName: '首都' },
    bunks: [{ bunkType: 'Y', remainNum: 9, adultPrice: { factBunkPrice: 500 } }],
  }) as FlightInfo;

function openList(bunkType: string) {
  const searches = { refreshHome: () => undefined };
  TestBed.configureTestingModule({
    providers: [ListViewService, { provide: FlightSearchVariant, useValue: { searches } }],
  });
  const view = TestBed.inject(ListViewService);
  // `start` must come before `show`: `show` marks the cabin that `start` has stored.
  view.start(bunkType, undefined);
  view.show([flight('CA', '08:00'), flight('MU', '09:00')]);
  /** Selects an option in the filter panel, as the user does, and confirms. */
  const choose = (filterName: string, option: string) => {
    // `filterSource` is undefined until the panel opens.
    view.showFilterBoard();
    const groups = view.filterSource()!;
    // Sets every item of the group, so an earlier choice in it is cleared.
    for (const item of groups.find(group => group.filterName === filterName)!.items) {
      item.isSelected = item.keyValue.value === option;
    }
    view.filterFlights(groups);
  };
  return { view, choose };
}

it('the filter button is active only while a filter is chosen', () => {
  const { view, choose } = openList('Y,W,C,F');
  expect(view.isFilterChange()).toBe(false);
  view.sortByPrice();
  expect(view.isFilterChange()).toBe(false);

  choose('航空公司', 'CA');
  expect([view.isFilterChange(), view.filteredFlights().length]).toEqual([true, 1]);
  choose('航空公司', '所有航司');
  choose('仅看直飞', '不限');
  choose('舱位', '不限舱位');
  expect([view.isFilterChange(), view.filteredFlights().length]).toEqual([false, 2]);

  choose('舱位', '经济舱');
  expect(view.isFilterChange()).toBe(true);
  // Builds new groups without marking the stored cabin again, so 经济舱 is dropped, too.
  view.clearFilters();
  expect(view.isFilterChange()).toBe(false);
});

it('a cabin that was chosen in the search form is a filter, too', () => {
  expect(openList('Y').view.isFilterChange()).toBe(true);
});
