/*
 * Runs the flight and hotel prepare services against stubbed sessions, approvals and airport
 * lists, to check what a travel approval does to search forms and bookings. `setup` decides the
 * approval's routes, the stored link record and the kind of sign-in, and must run before the first
 * `TestBed.inject` of a test. A stored record without `approval` stands for DingTalk, where the
 * approval is only offered. A record with one, or no record at all after a link login, makes the
 * approval binding.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of, throwError } from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { AuthService } from '@app/core/session/auth.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { chineseToday } from '@app/shared/format/dates/timestamp-of';
import { FlightAirportResourceService } from '@app/shared/resources/flight-airport-resource.service';
import { IntAirportResourceService } from '@app/shared/resources/int-airport-resource.service';
import { HotelCityListService } from '@app/shared/resources/hotel-city-list.service';
import { EmployeeLoginInfoService } from './employee-login-info.service';
import { FlightLinkLoginPrepareService, HotelLinkLoginPrepareService } from './link-login-prepare.service';

/**
 * Counts from today in China, so the expected days don't depend on the time zone of the machine
 * that runs the tests.
 */
const day = (fromToday: number) => dayjs(chineseToday()).add(fromToday, 'day').format('YYYY-MM-DD');
const route = (start: string, end: string, to = '3101', allowedProductTypes = ['Flight']) => ({
  travelDateStart: start,
  travelDateEnd: end,
  allowedProductTypes,
  innerCityCodeOfTravelFrom: '1101',
  innerCityCodeOfTravelDestination: to,
});
const place = (cityCode: string) => ({ cityCode });
const elsewhere = { from: place('1101'), to: place('4403') };
/**
 * One code serves as airport, city and inner city code, so a lookup by any of them finds the same
 * record.
 */
const airport = (code: string, cityName?: string) => ({
  code,
  cityCode: code,
  innerCityCode: code,
  cityName,
});
/**
 * Only 1101 has a name, so a lookup by name finds no other domestic airport. The code 3205 is
 * absent, which makes it a town without an airport.
 */
const domesticAirports = [airport('1101', '北京'), ...['3101', '5101', '4403'].map(code => airport(code))];
/**
 * Shared by all tests; `setup` empties it, so a test sees just its own messages.
 */
const alerts: string[] = [];

/**
 * The stubs ignore their arguments: any cache key returns `record`, and `getInfo` returns the
 * routes for any product. Filtering by product is therefore left to the service under test.
 */
function setup(routes: object[], record?: object, isLoginByToken = true): void {
  alerts.length = 0;
  TestBed.configureTestingModule({
    providers: [
      {
        provide: AuthService,
        useValue: { isLoginByToken: of(isLoginByToken), loginUserInfo: of({ id: 'user' }) },
      },
      { provide: PageDataService, useValue: { get: () => of(record) } },
      {
        provide: EmployeeLoginInfoService,
        useValue: { getInfo: () => of({ approval: { approvalNo: 'OA-1', routes } }) },
      },
      {
        provide: AlertService,
        useValue: { showAlertWithSingleButton: ({ message }: { message: string }) => alerts.push(message) },
      },
      { provide: HotelCityListService, useValue: {} },
      {
        provide: FlightAirportResourceService,
        useValue: {
          // The code "none" gives null, as for a city without an airport.
          getCityByInnerCityCode: (code: string) =>
            of(code === 'none' ? null : { code, cityCode: code, isCity: true, wasDomestic: true }),
          getAllAirports: () => of(domesticAirports),
        },
      },
      {
        provide: IntAirportResourceService,
        useValue: { allAirports: () => of([...domesticAirports, airport('TYO', '东京')]) },
      },
    ],
  });
}

function paramsFor(routes: object[]) {
  setup(routes);
  return firstValueFrom(TestBed.inject(FlightLinkLoginPrepareService).getLinkLoginParams('Flight'));
}

// The trip's own dates are used only if both exist and the start isn't before today. With a start
// of `day(-1)`, the result is `day(0)` and `day(1)`, although the trip lasts until `day(3)`.
it.each([
  ['with its own dates', route(day(0), day(3)), [day(0), day(3)]],
  [
    'with its own dates if they come with a time',
    route(`${day(0)} 09:00:00`, `${day(3)} 18:00:00`),
    [day(0), day(3)],
  ],
  ['with today and tomorrow if the trip has already begun', route(day(-1), day(3)), [day(0), day(1)]],
  ['with today and tomorrow if the trip has no end date', route(day(2), ''), [day(0), day(1)]],
])('the first flight of the travel approval fills the flight search %s', async (_case, first, pickedDays) => {
  // The train route comes first but must be skipped: arrival at 3101, not 4403, proves that the
  // first route allowing flights was chosen.
  const train = route(day(5), day(6), '4403', ['Train']);
  expect(await paramsFor([train, first, route(day(8), day(9))])).toMatchObject({
    pickedDays,
    useExternalParams: true,
    arrivalAirport: { code: '3101' },
  });
});

it('uses the ordinary search if a city has no airport, and shows why', async () => {
  expect(await paramsFor([route(day(1), day(2), 'none')])).toMatchObject({ useExternalParams: false });
  expect(alerts).toEqual(['审批单城市的机场信息缺失，请联系客服或系统管理员处理！']);
});

it('returns nothing for a product that the travel approval does not include', async () => {
  expect(await paramsFor([route(day(1), day(2), '3101', ['Hotel'])])).toBeNull();
});

// Only a stored record without `approval` lets the booking go on after a failed request. A missing
// record counts like a link with an approval, so the error is passed on.
it.each<[string, object | undefined, boolean]>([
  ['opens without it after a sign-in through DingTalk', { isLinkLogin: true }, true],
  ['fails, too, if the link contained one', { isLinkLogin: true, approval: {} }, false],
  ['fails, too, if nothing is stored', undefined, false],
])('if the travel approval fails to load, the booking form %s', async (_case, record, opens) => {
  setup([], record);
  // The service holds the stub object itself and calls `getInfo` only on subscription, so
  // replacing that method afterwards still takes effect.
  const service = TestBed.inject(FlightLinkLoginPrepareService);
  TestBed.inject(EmployeeLoginInfoService).getInfo = () => throwError(() => new Error('offline'));
  expect(await firstValueFrom(service.getLinkLoginParams('Flight'))).toBeNull();
  const free = { fixesTravellers: false, fixesTravelType: false };
  // Booking forms of trains call `getRemoteParams`, the others `getApprovalConstraints`.
  const loaded = [service.getApprovalConstraints('Flight', elsewhere), service.getRemoteParams('Train')];
  const results = await Promise.allSettled(loaded.map(constraints$ => firstValueFrom<unknown>(constraints$)));
  expect(results.map(result => (result.status === 'fulfilled' ? result.value : 'offline'))).toEqual(
    opens ? [free, null] : ['offline', 'offline'],
  );
  // Mandatory constraints don't turn the error into null, so this fails even for the DingTalk row.
  await expect(firstValueFrom(service.getMandatoryConstraints('Flight'))).rejects.toThrow('offline');
});

it.each<[string, object | undefined, boolean, boolean, boolean]>([
  [
    'a link, the travel approval fills the search and binds the booking',
    { isLinkLogin: true, approval: {} },
    true,
    true,
    true,
  ],
  [
    'a link whose stored record is missing, the travel approval also binds the booking',
    undefined,
    true,
    true,
    true,
  ],
  [
    'DingTalk, the travel approval fills the search but leaves the travel type open',
    { isLinkLogin: true },
    true,
    true,
    false,
  ],
  ['password, no travel approval is used', undefined, false, false, false],
])('after a sign-in by %s', async (_case, record, isLoginByToken, fillsSearch, binds) => {
  setup([route(day(1), day(2))], record, isLoginByToken);
  const service = TestBed.inject(FlightLinkLoginPrepareService);
  const params = await firstValueFrom(service.getLinkLoginParams('Flight'));
  // After a password sign-in there are no params at all, hence undefined instead of false.
  expect(params?.fixesTravelType).toBe(fillsSearch ? binds : undefined);
  const free = { fixesTravellers: binds, fixesTravelType: binds };
  // `elsewhere` goes to 4403 while the route goes to 3101, so no optional approval is added, even
  // for DingTalk.
  expect(await firstValueFrom(service.getApprovalConstraints('Flight', elsewhere))).toEqual(free);
  // In the DingTalk row the two flags differ: the approval found by the gateway fixes the
  // travellers, but not the travel type.
  const mandatory = { fixesTravellers: fillsSearch, fixesTravelType: binds };
  expect(await firstValueFrom(service.getMandatoryConstraints('Flight'))).toEqual(mandatory);
});

// Each route is checked by itself, with its own dates. On `day(1)` only 1101 to 3101 is open, so a
// flight from 1101 to 5101 is refused, although both cities occur in the approval.
it.each([
  ['offered for its first trip', '1101', '3101', day(1), true],
  ['offered for its second trip', '3101', '5101', day(6), true],
  ['offered for the way back of its first trip', '3101', '1101', day(2), true],
  ['not offered for a flight that leaves before the trip starts', '1101', '3101', day(0), false],
  ['not offered for a flight that leaves after the trip has ended', '1101', '3101', day(3), false],
  [
    'not offered for a flight from the start of one trip to the destination of another',
    '1101',
    '5101',
    day(1),
    false,
  ],
  [
    'not offered for a flight to a city that its trips on that day do not name',
    '1101',
    '4403',
    day(1),
    false,
  ],
  ['offered for a trip that starts in a town without an airport', '5101', '4403', day(8), true],
  ['not offered for a flight to another city during that trip', '5101', '3101', day(8), false],
])('in DingTalk the travel approval is %s', async (_case, from, to, firstDay, isOffered) => {
  const second = { ...route(day(5), day(6), '5101'), innerCityCodeOfTravelFrom: '3101' };
  // As 3205 has no airport, any domestic airport may replace it, but the flight must still touch
  // 4403. That admits 5101 to 4403 and rules out 5101 to 3101.
  const third = { ...route(day(8), day(9), '4403'), innerCityCodeOfTravelFrom: '3205' };
  setup([route(day(1), day(2)), second, third], { isLinkLogin: true });
  const service = TestBed.inject(FlightLinkLoginPrepareService);
  const trip = { from: place(from), to: place(to), firstDay };
  const { optionalApproval } = await firstValueFrom(service.getApprovalConstraints('Flight', trip));
  // The approval names no travellers, so the signed-in user's id is used.
  expect(optionalApproval).toEqual(isOffered ? { approvalNo: 'OA-1', travellerIds: ['user'] } : undefined);
});

// These routes have names but no city codes. 苏州 is in neither airport list and so counts as a town
// without an airport, whereas 东京 is in the worldwide list and is refused. With 总部 and 分公司, neither
// end is found, so nothing ties the flight to the trip.
it.each([
  ['from a town without an airport', '苏州', '北京', day(1), true],
  ['from a place with a longer name', '北京市', '苏州市', day(1), true],
  ['that is abroad', '北京', '东京', day(1), false],
  ['whose places are not towns', '总部', '分公司', day(1), false],
  ['that begins at a time of that day', '苏州', '北京', `${day(1)} 09:00:00`, true],
  // 16:00 in UTC is midnight in China.
  ['that begins at midnight in China', '苏州', '北京', `${day(0)}T16:00:00Z`, true],
  ['that begins on the next day in China', '苏州', '北京', `${day(1)}T16:00:00Z`, false],
])(
  'in DingTalk a travel approval for a trip %s (%s to %s) covers a flight from 上海 to 北京',
  async (_case, travelFrom, travelDestination, travelDateStart, isOffered) => {
    const trip = { allowedProductTypes: ['Flight'], travelFrom, travelDestination, travelDateStart };
    setup([trip], { isLinkLogin: true });
    const flight = { from: place('3101'), to: place('1101'), firstDay: day(1) };
    const loaded$ = TestBed.inject(FlightLinkLoginPrepareService).getApprovalConstraints('Flight', flight);
    expect(!!(await firstValueFrom(loaded$)).optionalApproval).toBe(isOffered);
  },
);

// A hotel stay has no departure, so only the destination code is compared. An undefined city code
// matches nothing.
it('in DingTalk the travel approval is offered for a hotel at its destination', async () => {
  setup([route(day(1), day(2), '3101', ['Hotel'])], { isLinkLogin: true });
  const service = TestBed.inject(HotelLinkLoginPrepareService);
  const offerIn = async (cityCode?: string) =>
    (await firstValueFrom(service.getApprovalConstraints('Hotel', { to: { cityCode }, firstDay: day(1) })))
      .optionalApproval;
  expect(await offerIn('3101')).toBeDefined();
  expect(await offerIn('1101')).toBeUndefined();
  expect(await offerIn()).toBeUndefined();
});
