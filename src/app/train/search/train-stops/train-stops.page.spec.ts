/*
 * Renders the stops page with a faked route and a faked answer, and checks what the traveller
 * sees: the marked part of the trip, the stay times, the title and the messages.
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { of, throwError } from 'rxjs';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { AppError, ErrorCode, ErrorType } from '@app/core/constants';
import { RouterService } from '@app/core/navigation/router.service';
import { TrainSearchHttpService } from '@app/train/train-search-http.service';
import { TrainStopsPage } from './train-stops.page';

const stop = (stationCode: string, stayTimeSpan?: number | string) => ({
  station: stationCode,
  stationCode,
  arrivalTime: '09:00',
  departureTime: '09:02',
  stayTimeSpan,
});
/**
 * Covers the forms in which a stay time can arrive: a placeholder, a number, a numeric text and no
 * value.
 */
const run = [stop('A', '----'), stop('B', 2), stop('C', '2'), stop('D')];

/**
 * Call it once per test, since it configures the `TestBed`. The default answer arrives
 * synchronously, so a single change detection is enough to render the table.
 */
function open(fromStation: string, toStation: string, answer = of(run), trainNo = 'G101'): HTMLElement {
  TestBed.configureTestingModule({
    providers: [
      {
        provide: ActivatedRoute,
        useValue: { snapshot: { queryParams: { trainNo, fromStation, toStation } } },
      },
      { provide: TrainSearchHttpService, useValue: { searchStops: () => answer } },
      { provide: RouterService, useValue: {} },
      { provide: CommonInfoService, useValue: { getServiceNumber: () => of('') } },
    ],
  });
  const fixture = TestBed.createComponent(TrainStopsPage);
  fixture.detectChanges();
  return fixture.nativeElement;
}

// The last number counts the highlighted times: the departure at the first station and the arrival
// at the last. An unknown start has index -1, so the marks begin at the first stop. With an
// unknown end no row is marked, but the departure time still is.
it.each([
  ['B', 'C', 'B C', 2],
  ['X', 'C', 'A B C', 1],
  ['B', 'X', '', 1],
])('the stops from %s to %s are marked', (from, to, travelled, times) => {
  const page = open(from, to);
  const rows = [...page.querySelectorAll('.travelled th')].map(cell => cell.textContent);
  expect(rows.join(' ')).toBe(travelled);
  expect(page.querySelectorAll('.mine')).toHaveLength(times);
  expect([...page.querySelectorAll('td:last-child')].map(cell => cell.textContent)).toEqual([
    '----',
    '2分钟',
    '2分钟',
    '----',
  ]);
});

// The third text isn't a train number, so only the fixed part of the title is left.
it.each([
  ['G101', 'G101经停站'],
  ['1461', '1461经停站'],
  ['请拨打400-1', '经停站'],
])('a link with the train number %s has the title %s', (trainNo, title) => {
  const heading = open('B', 'C', of(run), trainNo).querySelector('ion-title');
  expect(heading?.textContent?.trim()).toBe(title);
});

// An empty list counts as loaded and gets its own message, while a failed request is left to
// `app-loaded-record`.
it.each([
  ['a train without stops', of([]), '无车站信息'],
  ['a lost connection', throwError(() => new AppError(ErrorType.http, ErrorCode.offline, '')), '请检查网络'],
])('the page shows a message for %s', (_name, answer, text) => {
  expect(open('B', 'C', answer).textContent).toContain(text);
});
