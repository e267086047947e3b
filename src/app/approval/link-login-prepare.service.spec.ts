import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { StorageService } from '@app/core/session/storage.service';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { chineseToday } from '@app/shared/format/dates/moment-of';
import { FlightAirportResourceService } from '@app/shared/resources/flight-airport-resource.service';
import { EmployeeLoginInfoService } from './employee-login-info.service';
import { FlightLinkLoginPrepareService } from './link-login-prepare.service';

const day = (fromToday: number) => dayjs(chineseToday()).add(fromToday, 'day').format('YYYY-MM-DD');
const route = (start: string, end: string, to = '3101', allowedProductTypes = ['Flight']) => ({
  travelDateStart: start,
  travelDateEnd: end,
  allowedProductTypes,
  innerCityCodeOfTravelFrom: '1101',
  innerCityCodeOfTravelDestination: to,
});
const alerts: string[] = [];

function paramsFor(routes: object[]) {
  alerts.length = 0;
  TestBed.configureTestingModule({
    providers: [
      { provide: PageDataService, useValue: { get: () => of({ isLinkLogin: true, approval: { routes } }) } },
      { provide: EmployeeLoginInfoService, useValue: { getInfo: () => of(null) } },
      {
        provide: AlertService,
        useValue: { showAlertWithSingleButton: ({ message }: { message: string }) => alerts.push(message) },
      },
      {
        provide: FlightAirportResourceService,
        useValue: {
          getCityByInnerCityCode: (code: string) =>
            of(code === 'none' ? null : { code, isCity: true, wasDomestic: true }),
        },
      },
    ],
  });
  return firstValueFrom(TestBed.inject(FlightLinkLoginPrepareService).getLinkLoginParams('Flight'));
}

it.each([
  ['its own days', route(day(0), day(3)), [day(0), day(3)]],
  ['today and tomorrow once it has begun', route(day(-1), day(3)), [day(0), day(1)]],
  ['today and tomorrow without an end', route(day(2), ''), [day(0), day(1)]],
])('takes the first flight of the application with %s', async (_case, first, pickedDays) => {
  const train = route(day(5), day(6), '4403', ['Train']);
  expect(await paramsFor([train, first, route(day(8), day(9))])).toMatchObject({
    pickedDays,
    useExternalParams: true,
    arrivalAirport: { code: '3101' },
  });
});

it('goes back to the ordinary search when a city has no airport, and says so', async () => {
  expect(await paramsFor([route(day(1), day(2), 'none')])).toMatchObject({ useExternalParams: false });
  expect(alerts).toEqual(['审批单城市的机场信息缺失，请联系客服或系统管理员处理！']);
});

it('has nothing to offer for another product', async () => {
  expect(await paramsFor([route(day(1), day(2), '3101', ['Hotel'])])).toBeNull();
});

it.each<[string, object | undefined, string, string[]]>([
  ['a link', undefined, '', ['gp-quendar-login-datatoken']],
  ['DingTalk', { isLinkLogin: true }, '', []],
  ['an account', undefined, 'account', []],
])('an application that comes after the sign-in by %s', async (_case, record, accountToken, kept) => {
  const info = { approval: { routes: [route(day(1), day(2))] } };
  const keys: string[] = [];
  const set = (key: string) => of(void keys.push(key));
  const getAccountLoginCache = async () => ({ employeeToken: 'token', accountToken });
  TestBed.configureTestingModule({
    providers: [
      { provide: PageDataService, useValue: { get: () => of(record), set } },
      { provide: StorageService, useValue: { getAccountLoginCache } },
      { provide: EmployeeLoginInfoService, useValue: { getInfo: () => of(info) } },
      { provide: FlightAirportResourceService, useValue: { getCityByInnerCityCode: () => of({}) } },
    ],
  });
  const params$ = TestBed.inject(FlightLinkLoginPrepareService).getLinkLoginParams('Flight');
  expect(await firstValueFrom(params$)).toMatchObject({ useExternalParams: true });
  expect(keys).toEqual(kept);
});
