/*
 * Tests the two checks that precede a booking: whether the employee's rank allows a product, and
 * whether the organisation has enabled it. Both services are real and only their dependencies are
 * mocked, so the second check also exercises the mapping from product to business types in the
 * rank service.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { MenuService } from '@app/core/common/menu.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { RouterService } from '@app/core/navigation/router.service';
import { TelService } from '@app/core/common/tel.service';
import { CorpRankBizTypesManageHttpService } from './corp-rank-biz-types-manage-http.service';
import { ProductPermissionService } from './product-permission.service';
import { ProductPermissionsRankService } from './product-permissions-rank.service';

const getRankBizTypesForEmployee = vi.fn();
const showAlertWithSingleButton = vi.fn();
const showTelWindow = vi.fn();
const checkProducts = vi.fn();

beforeEach(() => {
  // The mocks are shared by all tests of the file, and several tests count calls.
  vi.clearAllMocks();
  TestBed.configureTestingModule({
    providers: [
      { provide: CorpRankBizTypesManageHttpService, useValue: { getRankBizTypesForEmployee } },
      { provide: AlertService, useValue: { showAlertWithSingleButton } },
      { provide: RouterService, useValue: {} },
      { provide: TelService, useValue: { showTelWindow } },
      { provide: MenuService, useValue: { checkProducts } },
    ],
  });
});

// Absent and "" both mean no restriction, whereas [] forbids everything. "IntFlight" alone is
// enough for "Flight", because one allowed type of a product suffices.
it.each([
  ['Flight', undefined, true],
  ['Flight', '', true],
  ['Flight', ['IntFlight'], true],
  ['Flight', [], false],
  ['Train', ['Flight', 'Hotel'], false],
])('the rank may book %s with the products %j: %s', async (product, bizTypes, allowed) => {
  getRankBizTypesForEmployee.mockReturnValue(of({ bizTypes }));
  const rank = TestBed.inject(ProductPermissionsRankService);
  expect(await firstValueFrom(rank.checkProduct(product))).toBe(allowed);
  // The message belongs to the refusal: an allowed product must not show one.
  expect(showAlertWithSingleButton).toHaveBeenCalledTimes(allowed ? 0 : 1);
});

it('sends no request for products that no rank restricts', async () => {
  const rank = TestBed.inject(ProductPermissionsRankService);
  expect(await firstValueFrom(rank.checkProduct('Car'))).toBe(true);
  // This also shows that creating the service doesn't yet call the endpoint.
  expect(getRankBizTypesForEmployee).not.toHaveBeenCalled();
});

it('shows a message, or the service phone, for a product that the organisation has not enabled', async () => {
  const permission = TestBed.inject(ProductPermissionService);
  // The first call, for "Flight", finds one enabled type; all later calls find none.
  checkProducts.mockReturnValueOnce(of([false, true])).mockReturnValue(of([false]));
  expect(await firstValueFrom(permission.checkProduct('Flight'))).toBe('flight');
  await expect(firstValueFrom(permission.checkProduct('Train'))).rejects.toMatchObject({ code: 400 });
  expect(showAlertWithSingleButton).toHaveBeenCalledOnce();
  // "Car" has no product name for the message, so the phone window opens and the alert count stays
  // at one.
  await expect(firstValueFrom(permission.checkProduct('Car'))).rejects.toBeDefined();
  expect(showTelWindow).toHaveBeenCalledOnce();
  // `flat` removes the argument list around each call, which leaves the business types that were
  // asked for.
  expect(checkProducts.mock.calls.flat()).toEqual([['Flight', 'IntFlight'], ['Train'], ['Car']]);
});
