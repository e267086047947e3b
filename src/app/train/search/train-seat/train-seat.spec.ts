/*
 * Tests the seat page's logic without rendering the page. The sorting, the matching of trains and
 * the booking hours are plain functions and are called directly. Only the repeated search needs
 * `TrainSeatService`, which runs there with fakes for the router, the requests and the overlays.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { DefaultTrainRule } from '@app/core/constants';
import { RouterService } from '@app/core/navigation/router.service';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { PendingTrainOrders } from '../../booking/placing/pending-train-orders.service';
import { ProductSwitchHttpService } from '../../product-switch-http.service';
import { RailLoginModalService } from '../../rail-account/rail-login-modal.service';
import { Train12306AccountService } from '../../rail-account/train-12306-account.service';
import { TrainTurnManualService } from '../../rail-account/train-turn-manual.service';
import type { TrainInfo, TrainSearchContext } from '../../search-records';
import { TrainSearchHttpService } from '../../train-search-http.service';
import { TrainSearchContextService } from '../train-search-context.service';
import { getRestSeatsInfo } from '../train-tickets';
import { TrainSeatService, findAgain, sortSeats, whyClosed } from './train-seat.service';

it('classes with tickets left come first, the cheapest at the top', () => {
  // Two classes cost 553, but one of them is sold out and must drop below the class for 933. The
  // counts 0, 5 and 21 also cover the three texts for the tickets left: none, the exact number,
  // and more than 20.
  const tickets = [
    ['二等座', 553, 0],
    ['一等座', 933, 21],
    ['无座', 553, 5],
  ].map(([seatName, price, seats]) => ({ seatType: '', seatName, price, seats }) as never);
  const shown = sortSeats(tickets).map(({ seatName, seats }) => `${seatName} ${getRestSeatsInfo(seats)}`);
  expect(shown).toEqual(['无座 5张', '一等座 有票', '二等座 无票']);
});

it('the same train is found again only with the same stations', () => {
  // The departure code is missing in the chosen train and in the list, so it compares as equal and
  // only the train number and the arrival station decide.
  const to = (trainNo: string, toStationCode: string) => ({ trainNo, toStationCode }) as TrainInfo;
  const trains = [to('G1', 'SHH'), to('G3', 'AOH'), to('G1', 'AOH')];
  expect(findAgain(trains, to('G1', 'AOH'))).toBe(trains[2]);
  expect(findAgain(trains, to('G3', 'SHH'))).toBeUndefined();
});

// The gateway may answer with nothing at all or leave out the list of trains. Both must count as
// "train not found" and not throw, because an exception would replace the message with an error
// text.
it.each([null, { queryId: 'Q2' }])(
  'if the search after a failed order returns %j, the user has to choose another train',
  async result => {
    const overlays = new FakeOverlays();
    const router = { getCurrentUrl: () => '/train-seat', navigateBack: vi.fn(async () => true) };
    const trainInfo = { trainNo: 'G1' } as TrainInfo;
    // The date lies far in the future, so `didEnter` doesn't take the branch for a train that left
    // on an earlier day, which goes back without a search or a message.
    const context = { queryId: 'Q1', trainDate: '2999-01-01', trainInfo, fromStation: {}, toStation: {} };
    TestBed.configureTestingModule({
      providers: [
        provideOverlays(overlays),
        TrainSeatService,
        { provide: RouterService, useValue: router },
        { provide: TrainSearchContextService, useValue: { getLatest: () => of(context) } },
        { provide: TrainSearchHttpService, useValue: { search: () => of(result) } },
        { provide: ProductSwitchHttpService, useValue: { getAllProductSwitches: () => of([]) } },
        { provide: TrainTurnManualService, useValue: { setup: vi.fn() } },
        { provide: Train12306AccountService, useValue: {} },
        { provide: RailLoginModalService, useValue: {} },
      ],
    });
    // Without this mark for the same `queryId`, `didEnter` would return before it searches.
    TestBed.inject(PendingTrainOrders).markOutdated('Q1');
    // The fake `getLatest` emits synchronously, so the constructor has already set the search
    // context when `didEnter` reads it.
    await TestBed.inject(TrainSeatService).didEnter();
    // `didEnter` doesn't wait for the toast, so it may appear only after the promise has resolved.
    await vi.waitFor(() => expect(overlays.top('toast')).toBeDefined());
    expect(overlays.top('toast')!.options['message']).toBe('该车次暂时无法购买，请重新选择');
    // Exactly one call also proves that the constructor found the chosen train, as it would
    // otherwise have navigated back too.
    expect(router.navigateBack).toHaveBeenCalledExactlyOnceWith('train-list', '', true);
  },
);

describe('the time for booking', () => {
  // The offset in the time fixes the moment at 22:45 in China, whatever the time zone of the
  // machine that runs the tests.
  beforeEach(() => void vi.useFakeTimers({ now: new Date('2027-03-01T22:45:00+08:00') }));
  afterEach(() => void vi.useRealTimers());

  const context = (more: Partial<TrainSearchContext>) =>
    ({
      trainDate: '2027-03-02',
      trainInfo: { fromTime: '08:00' },
      trainRule: DefaultTrainRule,
      ...more,
    }) as TrainSearchContext;
  // Closes ticket changes at 22:00, 45 minutes before the faked time, and leaves the hours for new
  // bookings alone.
  const endorseRule = { ...DefaultTrainRule.endorseRule, endTime: '22:00:00' };

  // From 22:45 to 23:14 are 29 minutes, just under the limit of 30.
  const inMinutes = { trainDate: '2027-03-01', trainInfo: { fromTime: '23:14' } as TrainInfo };

  // The two rows with `endorseRule` share the same rules and differ only in `isChangeOrder`, which
  // picks the hours that apply. `bookingRule` is missing there, so `whyClosed` falls back to the
  // default. The last row would be refused for its 29 minutes, but without rules the check is
  // skipped.
  it.each<[string, Partial<TrainSearchContext>, string]>([
    ['allows a booking at 22:45 for the next day', {}, ''],
    ['rejects a booking less than 30 minutes before the departure', inMinutes, '发车30分钟以内无法订票'],
    [
      'rejects a ticket change after 22:00',
      { isChangeOrder: true, trainRule: { endorseRule } },
      '不在预订时间(06:00:00-22:00:00)范围内',
    ],
    ['allows a new booking while ticket changes are closed', { trainRule: { endorseRule } }, ''],
    ['allows every booking if there are no rules', { ...inMinutes, trainRule: undefined }, ''],
  ])('%s', (_name, more, message) => expect(whyClosed(context(more))).toBe(message));
});
