/*
 * Checks that the service fee is right before the form has finished loading: `setup` sets the
 * travel type first and then loads the fee alongside the policy, and `serviceFee` combines the
 * two.
 */
import { TestBed } from '@angular/core/testing';
import { NEVER, of } from 'rxjs';
import { EmployeeLoginInfoService } from '@app/approval/employee-login-info.service';
import { TrainLinkLoginPrepareService } from '@app/approval/link-login-prepare.service';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import { CorpTrainPolicyService } from '@app/policy/corp-product-policy.service';
import { DictionaryService } from '@app/shared/resources/dictionary.service';
import { TrainSearchContextService } from '../../search/train-search-context.service';
import { TrainFeeQueryHttpService } from '../../train-fee-query-http.service';
import { TrainFillOrderFeeService } from '../fees/train-fill-order-fee.service';
import { TrainFillOrderPassengerService } from '../passengers/train-fill-order-passenger.service';
import { TrainTravelTypeService } from '../train-travel-type.service';
import { TrainFillOrderService } from './train-fill-order.service';

it.each([
  ['business', true, 10],
  ['private', false, 0],
])('the service fee of a %s trip, while the travel policy is still loading', (_, isOnBusiness, fee) => {
  // Empty objects are enough, because `setup` only tests that both exist. Without them it would
  // navigate back instead of loading.
  const context = { isOnBusiness, trainInfo: {}, ticketInfo: {} };
  // The policy never arrives, so `forkJoin` in `load` never emits and `start` never runs. That is
  // why empty stubs will do for the passengers and the login info.
  TestBed.configureTestingModule({
    providers: [
      TrainFillOrderService,
      TrainFillOrderFeeService,
      TrainTravelTypeService,
      { provide: AuthService, useValue: { currentUser: () => of({}) } },
      { provide: CorpTrainPolicyService, useValue: { getPolicyImplementMixed: () => NEVER } },
      { provide: DictionaryService, useValue: { getDictItemsAsync: () => of([]) } },
      { provide: EmployeeLoginInfoService, useValue: {} },
      { provide: RouterService, useValue: {} },
      { provide: TrainFeeQueryHttpService, useValue: { getBookingServiceFee: () => of(10) } },
      { provide: TrainFillOrderPassengerService, useValue: {} },
      { provide: TrainLinkLoginPrepareService, useValue: { getRemoteParams: () => of(undefined) } },
      { provide: TrainSearchContextService, useValue: { getLatest: () => of(context) } },
    ],
  });
  TestBed.inject(TrainFillOrderService).setup();
  // Nothing has to be awaited, since the other stubs emit at once. The request yields 10 in both
  // cases, but for the private trip `serviceFee` ignores it and returns 0.
  expect(TestBed.inject(TrainFillOrderFeeService).serviceFee()).toBe(fee);
});
