/*
 * Drives the train list service against a fake search whose answers are held back, so each test
 * decides when, in which order and whether a search succeeds. `open` stores a search, creates the
 * service and returns once the first request has been sent. Every request adds one entry to both
 * `sent` and `answers`, so the same index belongs to the same search, and `answers[1]` exists only
 * after a second query. The tests then read the service's signals, mostly through `shown`, which
 * joins the train numbers in list order.
 */
import { TestBed } from '@angular/core/testing';
import { Subject, of } from 'rxjs';
import { SortType } from '@app/core/constants';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { RouterService } from '@app/core/navigation/router.service';
import { KeyValueStore } from '@app/core/session/key-value-store';
import { dayFromToday } from '@app/shared/format/dates/day-text';
import { DatePickerService } from '@app/shared/ui/orvo-calendar/date-picker.service';
import type { TrainInfo, TrainSearchContext, TrainSearchResult } from '../../search-records';
import { TrainSearchHttpService } from '../../train-search-http.service';
import { PendingTrainOrders } from '../../booking/placing/pending-train-orders.service';
import { TrainSearchContextService } from '../train-search-context.service';
import { TrainListService } from './train-list.service';

/**
 * Holds just the fields that the list reads. With no tickets the lowest price is 0, and all trains
 * leave at 08:00, so sorting by time or price leaves them in the order of the answer.
 */
const train = (trainNo: string, trainClass = 'GD') =>
  ({
    trainNo,
    trainClass,
    fromTime: '08:00',
    saleFlag: '0',
    canBuyNow: true,
    tickets: [],
  }) as unknown as TrainInfo;
const found = (queryId: string, ...trainInfoList: TrainInfo[]): TrainSearchResult => ({
  queryId,
  trainInfoList,
});

/**
 * The search must be stored before the service is injected, because its constructor starts reading
 * the storage. A stored ticket change is preferred to the latest search for a booking, so
 * `isChange` decides which of the two paths a test takes.
 */
async function open(context: Partial<TrainSearchContext> = {}, isChange = false) {
  const answers: Subject<TrainSearchResult>[] = [];
  const sent: { trainDate: string; fromStation: string }[] = [];
  // Each request gets a subject of its own, so a test can still answer a search that a later one
  // has replaced.
  const search = (request: (typeof sent)[number]) => {
    sent.push(request);
    answers.push(new Subject());
    return answers.at(-1)!;
  };
  const router = { pushBeside: vi.fn(), navigateBack: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      TrainListService,
      { provide: TrainSearchHttpService, useValue: { search, searchStops: () => of([]) } },
      { provide: RouterService, useValue: router },
      { provide: DatePickerService, useValue: {} },
    ],
  });
  // The default record has a day in the past and a city code that differs from the station code,
  // so that the first request shows whether both are converted.
  const record = {
    trainDate: '2020-01-01',
    fromStation: { code: '11', name: '北京', wasCity: true, stationCode: 'BJP' },
    toStation: { code: 'SHH', name: '上海' },
    ...context,
  } as TrainSearchContext;
  if (isChange)
    await TestBed.inject(KeyValueStore).set('operation-train-cache', { ...record, isChangeOrder: true });
  else TestBed.inject(TrainSearchContextService).updateSearchContext(record);
  const list = TestBed.inject(TrainListService);
  // The storage is read asynchronously, so the first request isn't sent at once. After this wait,
  // `answers[0]` can be used.
  await vi.waitFor(() => expect(sent).toHaveLength(1));
  const shown = () =>
    list
      .trains()
      .map(({ trainNo }) => trainNo)
      .join(' ');
  return { list, answers, sent, router, shown };
}

// A ticket change left in the store would take precedence over the search that the next test
// stores.
afterEach(() => TestBed.inject(KeyValueStore).remove('operation-train-cache'));

it('a search with a past day uses today, and a city is searched by its station', async () => {
  const { sent, list } = await open();
  expect(sent[0].fromStation).toBe('BJP');
  expect(sent[0].trainDate).toBe(dayFromToday(0));
  expect(list.selectedDate()).toBe(sent[0].trainDate);
});

// `switchMap` drops the first search when the second one starts, so the late answer with G1 has no
// subscriber and can't replace G2.
it('only the latest search is shown and booked', async () => {
  const { list, answers, shown, router } = await open();
  const tomorrow = dayFromToday(1);
  list.onSelectedDateChange(tomorrow);
  answers[1].next(found('second', train('G2')));
  answers[0].next(found('first', train('G1')));
  expect(shown()).toBe('G2');
  list.selectTrain(list.trains()[0]);
  // The subscription starts after `selectTrain`, so `published[0]` is the context that the seat
  // page finds. It must carry the id and the day of the second search, not those that were stored
  // at first.
  const published: (TrainSearchContext | undefined)[] = [];
  TestBed.inject(TrainSearchContextService)
    .getSearchContext()
    .subscribe(context => published.push(context));
  expect(published[0]).toMatchObject({
    queryId: 'second',
    trainDate: tomorrow,
    trainInfo: { trainNo: 'G2' },
  });
  expect(router.pushBeside).toHaveBeenCalledWith('train-seat');
});

it('filters that the user has changed win over the option of the search form', async () => {
  const { list, answers, shown } = await open({ onlyHyperTrain: true });
  answers[0].next(found('1', train('G1'), train('K2', 'K')));
  expect([shown(), list.isFilterChange()]).toEqual(['G1', true]);
  // `clearFilters` counts as a choice of the user. From then on `onlyHyperTrain` is ignored, so K2
  // is still listed after the next search.
  list.clearFilters();
  expect(shown()).toBe('G1 K2');
  list.query();
  answers[1].next(found('2', train('G1'), train('K2', 'K')));
  expect(shown()).toBe('G1 K2');
});

// With K2 alone, no class can be selected, and a group without a selection is ignored, so K2 is
// shown. The next answer must create new filter groups, because the old ones have no option for
// class D.
it('high-speed trains are filtered on another day, even if the first day had none', async () => {
  const { list, answers, shown } = await open({ onlyHyperTrain: true });
  answers[0].next(found('1', train('K2', 'K')));
  expect(shown()).toBe('K2');
  list.query();
  answers[1].next(found('2', train('D1', 'D'), train('K2', 'K')));
  expect(shown()).toBe('D1');
});

it('filters that the user has cancelled do not apply to the next trains either', async () => {
  const { list, answers, shown } = await open();
  answers[0].next(found('1', train('G1'), train('K2', 'K')));
  list.showFilterBoard();
  const classes = list.filterSource()!.find(({ filterName }) => filterName === '车型选择')!;
  // This changes the copy that the open panel uses. Cancelling drops the copy, and the next answer
  // reuses the untouched groups, in which "all" is still selected.
  for (const item of classes.items) item.isSelected = item.keyValue.key === 'K';
  list.cancelFilter();
  list.query();
  answers[1].next(found('2', train('G1'), train('K2', 'K')));
  expect([shown(), list.isFilterChange()]).toEqual(['G1 K2', false]);
});

it('the list searches again after a failed order, even if another order may still get seats', async () => {
  const { list, answers, sent } = await open();
  const orders = TestBed.inject(PendingTrainOrders);
  answers[0].next(found('1', train('G1')));
  orders.keep({ queryId: '1', content: '', tempOrderId: '' });
  // An order that is merely kept doesn't make the result outdated, so showing the page sends no
  // second request.
  list.willEnter();
  expect(sent).toHaveLength(1);
  orders.markOutdated('1');
  // The list shows the result of the search with the id "1". An order for one of these trains has failed, so
  // the list must search again. It must do so even if an order from another search, "2", fails afterwards.
  orders.markOutdated('2');
  list.willEnter();
  expect(sent).toHaveLength(2);
});

it('a class without a number of tickets counts as sold out', async () => {
  const { list, answers } = await open();
  answers[0].next(found('1', { ...train('G1'), tickets: [{ seatName: '二等座' }] } as never));
  expect(list.trains()[0].tickets[0].seats).toBe(0);
});

// The missing tickets must become an empty list before the price is calculated, since
// `getLowestPrice` filters them. Both trains then cost 0, and the equal prices and times keep the
// order of the answer.
it('a train without classes is listed with the others', async () => {
  const { list, answers, shown } = await open();
  answers[0].next(found('1', train('G1'), { ...train('G3'), tickets: undefined } as never));
  expect(shown()).toBe('G1 G3');
  expect(list.trains()[1].lowestPrice).toBe(0);
  list.sort(SortType.priceAscending, SortType.priceDescending);
  expect(shown()).toBe('G1 G3');
});

// Code 1 means that no train was found, so its message is dropped in favour of the list's own
// status. Other business errors keep the message of the gateway.
it.each([
  [1, 'trainEmpty', undefined],
  [5, 'system_error', '系统升级中'],
])('the business error %s is shown as %s', async (code, key, message) => {
  const { list, answers } = await open();
  answers[0].error(new AppError(ErrorType.business, code, '系统升级中'));
  expect(list.errorStatus()).toEqual({ key, message });
  // The error is caught inside the single search. If it reached the outer stream, that stream
  // would end and this second query would never be answered.
  list.query();
  answers[1].next(found('2', train('G1')));
  expect(list.errorStatus()).toBeUndefined();
});

// Only days before today are replaced. The limit of the calendar isn't applied to a day that is
// passed in directly.
it('a day after the last one of the calendar is searched like any other', async () => {
  const { list, sent } = await open();
  list.onSelectedDateChange('2999-01-30');
  expect(sent.at(-1)!.trainDate).toBe('2999-01-30');
});

it('a missing network is shown', async () => {
  const { list, answers } = await open();
  answers[0].error(new AppError(ErrorType.http, ErrorCode.offline, ''));
  expect(list.errorStatus()?.key).toBe('network');
});

// For a ticket change the filters are emptied after each answer, so both classes are listed.
it('a ticket change lists every train, and does not search again once the user has chosen one', async () => {
  const { list, answers, sent, shown } = await open({}, true);
  answers[0].next(found('1', train('G1'), train('K2', 'K')));
  expect(shown()).toBe('G1 K2');
  list.selectTrain(list.trains()[0]);
  // Selecting a train updates the search context. Waiting for a timer gives a search that this
  // might trigger the time to be sent before the requests are counted.
  await new Promise(resolve => setTimeout(resolve));
  expect(sent).toHaveLength(1);
});

// Before the answer there are no trains, so the first call neither opens the panel nor stores any
// groups. Otherwise the later panel would lack the classes GD and K.
it('the filters come from the trains that were found, even if the user opens them too early', async () => {
  const { list, answers } = await open();
  list.showFilterBoard();
  answers[0].next(found('1', train('G1'), train('K2', 'K')));
  list.showFilterBoard();
  const classes = list.filterSource()?.find(({ filterName }) => filterName === '车型选择');
  expect(classes?.items.map(({ keyValue }) => keyValue.key)).toEqual(['all', 'GD', 'K']);
});
