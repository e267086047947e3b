import { Injectable, computed, inject, signal } from '@angular/core';
import {
  type Observable,
  Subject,
  Subscription,
  catchError,
  forkJoin,
  map,
  of,
  switchMap,
  take,
  tap,
  throwError,
  timeout,
} from 'rxjs';
import { EmployeeLoginInfoService } from '@app/approval/employee-login-info.service';
import { TrainLinkLoginPrepareService } from '@app/approval/link-login-prepare.service';
import { travelsForOrganisation } from '@app/core/constants';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import type { LoginUser } from '@app/core/session/records';
import { CustomizeFieldDataService } from '@app/people/fields/customize-field-data.service';
import { CorpTrainPolicyService } from '@app/policy/corp-product-policy.service';
import type { TrainPolicyImplementMixed } from '@app/policy/policy-implement';
import { DictionaryService } from '@app/shared/resources/dictionary.service';
import type { TrainSearchContext } from '../../search-records';
import { TrainSearchContextService } from '../../search/train-search-context.service';
import { TrainFillOrderFeeService } from '../fees/train-fill-order-fee.service';
import { TrainFillOrderPassengerService } from '../passengers/train-fill-order-passenger.service';
import { TrainTravelTypeService } from '../train-travel-type.service';
import { getRouteInfo } from './booking-request';

interface BookingFormData {
  readonly context: TrainSearchContext;
  readonly user: LoginUser;
  readonly policy: TrainPolicyImplementMixed;
  /** Kinds of documents that the railways take. */
  readonly validDocs: readonly string[];
  /** A booking on business is bound to the application behind the login. */
  readonly hasApplication: boolean;
}

/** How long the list of documents may take: without the gateway it never comes. */
const patienceMs = 15_000;

/** One visit of the fill order: what was chosen before, and by whose rules it is booked. */
@Injectable() // provided by the page
export class TrainFillOrderService {
  private readonly logger = getLogger('TrainFillOrderService');
  private readonly contexts = inject(TrainSearchContextService);
  private readonly auth = inject(AuthService);
  private readonly policies = inject(CorpTrainPolicyService);
  private readonly dictionary = inject(DictionaryService);
  private readonly passengers = inject(TrainFillOrderPassengerService);
  private readonly fees = inject(TrainFillOrderFeeService);
  private readonly travelType = inject(TrainTravelTypeService);
  private readonly customField = inject(CustomizeFieldDataService);
  private readonly loginInfo = inject(EmployeeLoginInfoService);
  private readonly linkLogin = inject(TrainLinkLoginPrepareService);
  private readonly router = inject(RouterService);

  private readonly formData = signal<BookingFormData | undefined>(undefined);
  private readonly leaving = new Subject<void>();

  readonly destroyed$ = this.leaving.asObservable();
  readonly hasFailed = signal(false);
  /** The chosen train, known before all else of the visit. */
  readonly searchContext = signal<TrainSearchContext | undefined>(undefined);
  readonly isChangeOrder = computed(() => !!this.searchContext()?.isChangeOrder);
  readonly isReady = computed(() => !!this.formData());
  readonly user = computed(() => this.formData()?.user);
  readonly corpTrainPolicy = computed(() => this.formData()?.policy);
  /** The passengers are those of the application behind the login. */
  readonly useExternalParams = computed(
    () => !!this.formData()?.hasApplication && this.travelType.isOnBusiness,
  );
  /** Whoever has searched privately may change their mind, and change it back. */
  readonly canChangeTravelType = computed(() => {
    const { user, hasApplication, context } = this.formData() ?? {};
    return travelsForOrganisation(user?.corpConfig.corpType) && !(hasApplication && context?.isOnBusiness);
  });
  /** Whoever may book only for themselves travels, and nobody else. */
  readonly isSelfBookingOnly = computed(
    () =>
      this.travelType.isOnBusiness &&
      !this.useExternalParams() &&
      !this.corpTrainPolicy()?.canBookingForOthers,
  );

  /** Starts the visit; the page ends it by unsubscribing. */
  setup(): Subscription {
    const stay = new Subscription(() => this.leaving.next());
    this.hasFailed.set(false);
    stay.add(
      this.contexts
        .getLatest()
        .pipe(
          map(context => (context?.trainInfo && context.ticketInfo ? context : undefined)),
          tap(context => this.searchContext.set(context)),
          switchMap(context => (context ? this.load(context) : of(undefined))),
        )
        .subscribe({
          next: formData => {
            if (formData) stay.add(this.start(formData));
            // Nobody has chosen a train: the home leads to one.
            else void this.router.navigateBack('', '', true);
          },
          error: (error: unknown) => {
            this.hasFailed.set(true);
            BusinessErrorHandler.handleError(error, 'setup', this.logger);
          },
        }),
    );
    return stay;
  }

  private load(context: TrainSearchContext): Observable<BookingFormData> {
    return forkJoin({
      user: this.auth.currentUser(),
      policy: this.policies.getPolicyImplementMixed(),
      validDocs: this.dictionary.getDictItemsAsync('TrainDocType').pipe(
        timeout({ first: patienceMs }),
        take(1),
        map(items => items.map(({ code }) => code).filter(code => code !== 'HomeReturnCard')),
      ),
      // The application of a DingTalk user binds a train, too.
      hasApplication: context.isChangeOrder
        ? of(false)
        : this.linkLogin.getRemoteParams('Train').pipe(map(Boolean)),
      // Without it the form opens all the same, and the way to pay asks again.
      fee: this.askFee(context).pipe(
        catchError((error: unknown) => {
          BusinessErrorHandler.handleError(error, 'queryServiceFee', this.logger);
          return of(undefined);
        }),
      ),
    }).pipe(
      switchMap(({ user, policy, validDocs, hasApplication }) =>
        user
          ? of({ context, user, policy, validDocs, hasApplication })
          : throwError(() => new Error('nobody is signed in')),
      ),
    );
  }

  private askFee(context: TrainSearchContext): Observable<unknown> {
    if (!context.isChangeOrder) return this.fees.queryBookingServiceFee();
    return this.fees.getChangeFee({ orderId: context.order?.id ?? '', route: getRouteInfo(context) });
  }

  private start(formData: BookingFormData): Subscription {
    const { context, policy, validDocs } = formData;
    this.travelType.isOnBusiness = !!context.isOnBusiness;
    this.customField.cleanup();
    this.customField.initCustomData(policy.customizeFieldConfig);
    this.formData.set(formData);
    if (context.isChangeOrder) return Subscription.EMPTY;
    const stay = this.passengers.setup({ policy, departureDate: context.trainDate, validDocs });
    this.addFirst();
    return stay;
  }

  /** The tickets are for the company, or the traveller's own: each kind of trip has passengers of its own. */
  changeTravelType(isOnBusiness: boolean): void {
    this.travelType.isOnBusiness = isOnBusiness;
    this.passengers.clearPassengers();
    this.addFirst();
  }

  /** Whoever books only for themselves travels; so does the user whom the application behind the login names. */
  private addFirst(): void {
    const userId = this.user()?.id ?? '';
    if (this.isSelfBookingOnly()) return this.passengers.addSelf(userId);
    if (!this.useExternalParams()) return;
    this.passengers.addLater(
      this.loginInfo.getInfo('Train').pipe(
        switchMap(info => this.loginInfo.getEmployeeListInApprovalSheet(info)),
        map(travellers => travellers.filter(({ id }) => id === userId)),
      ),
    );
  }
}
