import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of, throwError } from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { AuthService } from '@app/core/session/auth.service';
import { PageDataService } from '@app/core/session/page-data.service';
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

function setup(routes: object[], record?: object, isLoginByToken = true): void {
  alerts.length = 0;
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: { isLoginByToken: of(isLoginByToken) } },
      { provide: PageDataService, useValue: { get: () => of(record) } },
      { provide: EmployeeLoginInfoService, useValue: { getInfo: () => of({ approval: { routes } }) } },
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
}

function paramsFor(routes: object[]) {
  setup(routes);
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

it('without a connection the search goes on, and a booking on business waits', async () => {
  setup([]);
  const service = TestBed.inject(FlightLinkLoginPrepareService);
  TestBed.inject(EmployeeLoginInfoService).getInfo = () => throwError(() => new Error('offline'));
  expect(await firstValueFrom(service.getLinkLoginParams('Flight'))).toBeNull();
  await expect(firstValueFrom(service.getBinding('Flight'))).rejects.toThrow('offline');
});

it.each<[string, object | undefined, boolean, boolean, boolean]>([
  ['a link', { isLinkLogin: true, approval: {} }, true, true, true],
  ['a link that did not wait for it', undefined, true, true, true],
  ['DingTalk', { isLinkLogin: true }, true, true, false],
  ['an account', undefined, false, false, false],
])('after a sign-in by %s', async (_case, record, isLoginByToken, saysWho, saysWhy) => {
  setup([route(day(1), day(2))], record, isLoginByToken);
  const service = TestBed.inject(FlightLinkLoginPrepareService);
  expect(!!(await firstValueFrom(service.getLinkLoginParams('Flight')))).toBe(saysWho);
  expect(await firstValueFrom(service.getBinding('Flight'))).toEqual({ saysWho, saysWhy });
});
