/*
 * Chains the requests behind the booking form: the logged-in user comes first, then the travel
 * policy and the service fee load side by side, and the three come out as one tuple. A failure of
 * either request is logged under the name of its method and still reaches the subscriber. Sending
 * the order is a separate path that passes straight through to the HTTP service.
 */
import { Injectable, inject } from '@angular/core';
import { type Observable, defer, forkJoin, map, switchMap, tap } from 'rxjs';
import { loadServiceFee } from '@app/booking/service-fee';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { getLogger } from '@app/core/logging/logger';
import { AuthService } from '@app/core/session/auth.service';
import type { LoginUser } from '@app/core/session/records';
import { CorpIntHotelPolicyService } from '@app/policy/corp-product-policy.service';
import type { PolicyImplementMixed } from '@app/policy/policy-implement';
import { IntHotelOrderFeeHttpService } from '../../int-hotel-order-fee-http.service';
import { IntHotelOrderHttpService } from '../../int-hotel-order-http.service';
import type { IntHotelPlaceOrderRequest } from '../../order-records';

/** Loads the user, policy and fee that the booking form needs, and sends the order. */
@Injectable() // provided by the page
export class IntHotelFillOrderService {
  private readonly logger = getLogger('IntHotelFillOrderService');
  private readonly auth = inject(AuthService);
  private readonly policies = inject(CorpIntHotelPolicyService);
  private readonly fees = inject(IntHotelOrderFeeHttpService);
  private readonly orders = inject(IntHotelOrderHttpService);

  setup(): Observable<[policy: PolicyImplementMixed, serviceFee: number, user: LoginUser]> {
    return this.auth.currentUser().pipe(
      switchMap(user => {
        // Without a user the stream fails here, before the policy or the fee is requested.
        if (!user) throw new Error('获取登录用户信息失败!');
        // `forkJoin` emits once, when both requests have completed. If one fails, the whole setup
        // fails and there is no partial tuple.
        return forkJoin([this.getTravelPolicy(), this.getServiceFee()]).pipe(
          map(([policy, fee]): [PolicyImplementMixed, number, LoginUser] => [policy, fee, user]),
        );
      }),
    );
  }

  getTravelPolicy(): Observable<PolicyImplementMixed> {
    return this.warned('getTravelPolicy', () => this.policies.getPolicyImplementMixed());
  }

  /** Emits the booking fee for one room and night. */
  getServiceFee(): Observable<number> {
    return this.warned('getServiceFee', () =>
      loadServiceFee(options => this.fees.getBookingServiceFee(undefined, undefined, options), 'refused'),
    );
  }

  /** Returns the id of the new order. */
  placeOrder(request: IntHotelPlaceOrderRequest, options?: RequestOptions): Observable<string> {
    // Not wrapped in `warned`, so an error goes to the caller without a log entry from this
    // service.
    return this.orders.placeOrder(request, undefined, options);
  }

  /**
   * `defer` calls `request` anew for each subscription, so an exception thrown while the request
   * is being built also arrives as a stream error and is logged. `tap` only watches: the error
   * still goes on to the subscriber.
   */
  private warned<T>(name: string, request: () => Observable<T>): Observable<T> {
    return defer(request).pipe(tap({ error: (error: unknown) => this.logger.warn(name, error) }));
  }
}
