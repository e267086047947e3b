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
  /** Document types that the railways accept. */
  readonly validDocs: readonly string[];
  /** True if the gateway has a travel approval for this link login. */
  readonly hasApproval: boolean;
}

/**
 * How many milliseconds the booking form waits for the list of document types. After that it shows an error,
 * because the list never arrives if the gateway is unreachable.
 */
const patienceMs = 15_000;

/** State of the booking form: the chosen train, the user and the travel policy. */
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
  /** The chosen train and seat class. Set before the rest of the form has loaded. */
  readonly searchContext = signal<TrainSearchContext | undefined>(undefined);
  readonly isChangeOrder = computed(() => !!this.searchContext()?.isChangeOrder);
  readonly isReady = computed(() => !!this.formData());
  readonly user = computed(() => this.formData()?.user);
  readonly corpTrainPolicy = computed(() => this.formData()?.policy);
  /**
   * True for a business trip after a link login with a travel approval. Only the travellers of this approval
   * can then be passengers.
   */
  readonly useExternalParams = computed(() => !!this.formData()?.hasApproval && this.travelType.isOnBusiness);
  /**
   * True if the user can switch between business and private trip. A travel approval allows only a business
   * trip.
   */
  readonly canChangeTravelType = computed(() => {
    const { user, hasApproval, context } = this.formData() ?? {};
    return travelsForOrganisation(user?.corpConfig.corpType) && !(hasApproval && context?.isOnBusiness);
  });
  /** True if the user may book business trips only for themselves: they are then the only passenger. */
  readonly isSelfBookingOnly = computed(
    () =>
      this.travelType.isOnBusiness &&
      !this.useExternalParams() &&
      !this.corpTrainPolicy()?.canBookingForOthers,
  );

  /**
   * Loads the data of the booking form, such as the user and the travel policy. The page ends the returned
   * subscription when it is destroyed.
   */
  setup(): Subscription {
    const formSubscription = new Subscription(() => this.leaving.next());
    this.hasFailed.set(false);
    formSubscription.add(
      this.contexts
        .getLatest()
        .pipe(
          map(context => (context?.trainInfo && context.ticketInfo ? context : undefined)),
          tap(context => this.searchContext.set(context)),
          switchMap(context => (context ? this.load(context) : of(undefined))),
        )
        .subscribe({
          next: formData => {
            if (formData) formSubscription.add(this.start(formData));
            // No train is chosen: go back to the page from which the search started, usually the train home
            // page.
            else void this.router.navigateBack('', '', true);
          },
          error: (error: unknown) => {
            this.hasFailed.set(true);
            BusinessErrorHandler.handleError(error, 'setup', this.logger);
          },
        }),
    );
    return formSubscription;
  }

  private load(context: TrainSearchContext): Observable<BookingFormData> {
    // While the form loads, the page already shows the service fee, but only for business trips.
    this.travelType.isOnBusiness = !!context.isOnBusiness;
    return forkJoin({
      user: this.auth.currentUser(),
      policy: this.policies.getPolicyImplementMixed(),
      validDocs: this.dictionary.getDictItemsAsync('TrainDocType').pipe(
        timeout({ first: patienceMs }),
        take(1),
        map(items => items.map(({ code }) => code).filter(code => code !== 'HomeReturnCard')),
      ),
      // The link alone doesn't show whether there is a travel approval, because the links of DingTalk users
      // never contain one.
      hasApproval: context.isChangeOrder
        ? of(false)
        : this.linkLogin.getRemoteParams('Train').pipe(map(Boolean)),
      // The form opens even without the service fee; the submit button then loads it again.
      fee: this.loadFee(context).pipe(
        catchError((error: unknown) => {
          BusinessErrorHandler.handleError(error, 'queryServiceFee', this.logger);
          return of(undefined);
        }),
      ),
    }).pipe(
      switchMap(({ user, policy, validDocs, hasApproval }) =>
        user
          ? of({ context, user, policy, validDocs, hasApproval })
          : throwError(() => new Error('nobody is signed in')),
      ),
    );
  }

  private loadFee(context: TrainSearchContext): Observable<unknown> {
    if (!context.isChangeOrder) return this.fees.queryBookingServiceFee();
    return this.fees.getChangeFee({ orderId: context.order?.id ?? '', route: getRouteInfo(context) });
  }

  private start(formData: BookingFormData): Subscription {
    const { context, policy, validDocs } = formData;
    this.customField.cleanup();
    this.customField.initCustomData(policy.customizeFieldConfig);
    this.formData.set(formData);
    if (context.isChangeOrder) return Subscription.EMPTY;
    const passengerSubscription = this.passengers.setup({
      policy,
      departureDate: context.trainDate,
      validDocs,
    });
    this.addUser();
    return passengerSubscription;
  }

  /**
   * Switches between business and private trip. Clears the passengers, because a business trip is for
   * employees and a private one for frequent travellers.
   */
  changeTravelType(isOnBusiness: boolean): void {
    this.travelType.isOnBusiness = isOnBusiness;
    this.passengers.clearPassengers();
    this.addUser();
  }

  private addUser(): void {
    const userId = this.user()?.id ?? '';
    if (this.isSelfBookingOnly()) return this.passengers.addSelf(userId);
    if (!this.useExternalParams()) return;
    // After a link login, add the user only if its travel approval names them.
    this.passengers.addLater(
      this.loginInfo.getInfo('Train').pipe(
        switchMap(info => this.loginInfo.getEmployeeListInApprovalSheet(info)),
        map(travellers => travellers.filter(({ id }) => id === userId)),
      ),
    );
  }
}
