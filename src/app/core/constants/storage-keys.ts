/**
 * How long a stored entry stays on the device, if no page removes it earlier. `StorageService` removes the
 * entries.
 */
export type Lifetime =
  /** Until the user signs out or switches the identity. */
  | 'identity'
  /** Until the user signs out. */
  | 'session'
  /** Until the user taps 清除缓存, which also removes the two kinds above. */
  | 'cache'
  /** Until the user signs out. 清除缓存 doesn't remove these entries, so that the user stays signed in. */
  | 'login'
  /** As long as the app is installed. */
  | 'device';

const lifetimes = new Map<string, Lifetime>();

function keep<const Keys extends string | object>(lifetime: Lifetime, keys: Keys): Keys {
  const names: string[] = typeof keys === 'string' ? [keys] : Object.values(keys);
  for (const key of names) lifetimes.set(key, lifetime);
  return keys;
}

export const keysOf = (lifetime: Lifetime): string[] =>
  [...lifetimes.keys()].filter(key => lifetimes.get(key) === lifetime);

/**
 * Returns how long a stored entry is kept. The entry's name contains one of the keys in this file, and
 * perhaps a user id, a token or a version before or after it.
 */
export function lifetimeOf(entry: string): Lifetime {
  // An entry's name may contain several of the keys: "test-login-user" also contains "login-user". The
  // longest key counts.
  const [key] = [...lifetimes.keys()].filter(one => entry.includes(one)).sort((a, b) => b.length - a.length);
  return lifetimes.get(key) ?? 'cache';
}

const searchKeys = <P extends string>(prefix: P) =>
  ({
    home: keep('cache', `${prefix}-home`),
    ...keep('identity', {
      list: `${prefix}-list`,
      listBack: `${prefix}-list-back`,
      bunkList: `${prefix}-bunk-list`,
      bunkListBack: `${prefix}-bunk-list-back`,
      fill: `${prefix}-fill`,
      change: `${prefix}-change-order`,
      changeConfirm: `${prefix}-change-order-confirm`,
    }),
  }) as const;

const operationKeys = <P extends string>(prefix: P) =>
  keep('identity', {
    selectPassenger: `${prefix}-select-passenger`,
    selectSeat: `${prefix}-select-seat`,
    selectReason: `${prefix}-select-reason`,
    selectDate: `${prefix}-select-date`,
    selectRoute: `${prefix}-select-route`,
    success: `${prefix}-operation-success`,
  });

// Keys under which flight pages store data for the next page.
export const TmcFlightSearchKey = searchKeys('tmc-flight-search-key');
export const GpSkFlightSearchKey = searchKeys('gp-sk-flight-search-key');
export const TmcFlightOperationKey = operationKeys('tmc-flight');
export const GpSkFlightOperationKey = operationKeys('gp-sk-flight');
export const tmcPayOrderKey = keep('identity', 'tmc_pay_order_key');
export const gpSkPayOrderKey = keep('identity', 'gp_sk_pay_order_key');

/** Key for the orders that the user has sent in the last hour, see `UnconfirmedOrdersService`. */
export const unconfirmedOrdersKey = keep('device', 'sent-orders');

/** Key for the last payment, see `PerhapsPaidOrders`. */
export const lastPaymentKey = keep('device', 'last-payment');

/** Data that train pages store on the device for each other. */
export const TrainDataKeys = keep('identity', {
  /** Search conditions for a new booking. */
  search: 'search-train-cache',
  /**
   * Search conditions for changing a ticket. No page stores them, because users can't change tickets in the
   * app: the button "改签" only shows a notice.
   */
  operation: 'operation-train-cache',
  order: 'trainOrder',
  passenger: 'passenger',
  insurance: 'train-order-insurance',
});

const [intFlightList, intFlightBunkList] = keep('identity', ['flight-list', 'bunk-list']);
/** Data that the search pages for international flights pass to the next page. */
export const IntFlightPageKeys = {
  list: (tripIndex: number) => `${intFlightList}${tripIndex}`,
  bunkList: (tripIndex: number) => `${intFlightBunkList}${tripIndex}`,
  fillOrder: keep('identity', 'flight-fill-order'),
} as const;

/** Data that the pages of an international flight order store on the device for each other. */
export const IntFlightDataKeys = keep('identity', {
  order: 'int-flight-order-detail',
  insurance: 'int-insurance-info',
  passenger: 'passenger',
});

/** Data that flight pages store on the device for each other. */
export const FlightOrderDataKeys = keep('identity', {
  insurance: 'insuranceOrder',
  traces: 'distribution_traces_cache',
  research: 'research_key',
  travelType: 'flight-travel-type',
});

/** Data that the pages for international hotels store on the device for each other. */
export const INT_HOTEL_DETAIL_KEY = keep('session', 'int-hotel-detail');
export const INT_HOTEL_ORDER_DATA_KEY = keep('identity', 'int-hotel-data-for-place-order');

/**
 * Key for the data that a link login has brought, such as its travel approval. The token of the session
 * (`employeeToken`) is appended to the key.
 */
export const gpQuendarLoginDataKey = keep('session', 'gp-quendar-login-data');

/**
 * Passengers of the flight bookings that the user has sent. If a booking fails because its fare has changed
 * or is sold out, the next booking form selects the same passengers again. The second key is for private
 * trips of government users.
 */
export const addTravellerCacheKey = keep('identity', 'add_traveller_cache_key');
export const gpSkAddTravellerCacheKey = keep('identity', 'gp_sk_add_traveller_cache_key');
export const hotelMapInfoCacheKey = keep('session', 'hotel-map-info-cache');
export const intHotelMapInfoCacheKey = keep('session', 'int-hotel-map-info-cache');
/** Conditions of the current hotel search. */
export const hotelSearchParamsKey = keep('session', 'hotel-search-params-cache');
/** The user's id at WeChat, without which payments inside WeChat fail. */
export const wechatOpenidCacheKey = keep('device', 'wechat-openid-cache');

export const DefaultDateKeys = keep('cache', {
  defaultFlightStartDate: 'defaultFlightStartDate',
  defaultFlightEndDate: 'defaultFlightEndDate',
  defaultTrainDepartureDate: 'defaultTrainDepartureDate',
});

/**
 * Whether the latest identity has the approval tab, with the employee's id. So the tab bar is right before the
 * travel policy has loaded.
 */
export const approvalTabKey = keep('cache', 'has-approval-tab');

/**
 * Whether the user accepted the privacy policy. Phones store it with `setNativeItem`, browsers with
 * `saveValue`.
 */
export const PrivacyAcceptStatus = keep('device', 'PrivacyAcceptStatus');
/**
 * The token of the invitation whose link has opened the phone app. The native part of the app writes it, and
 * `getNativeItem` reads it.
 */
export const inviteTokenKey = keep('device', 'invite_token');

export const StorageKeys = {
  ...keep('login', {
    accountLoginResult: 'account-login-result',
    accountBasicInfo: 'account-basic-info',
    loginUser: 'login-user',
    userToken: 'user-token',
    /**
     * Hash of the session token with which the stored `loginUser` was loaded. It shows whether that employee
     * belongs to the current session.
     */
    loginUserToken: 'login-user-token',
  }),
  ...keep('session', {
    paymentTransactionId: 'PAYMENT_TRANSACTION_ID',
    wechatShouldBind: 'wechat-should-binding-cache',
    /**
     * Stored when the app requests a code from WeChat that identifies the user. The entry contains a random
     * text, which WeChat returns with the code: this proves that the app has requested it. The entry also
     * says why the app needs the code: for a payment, or to connect the user's WeChat account. Without a reason,
     * the code signs the user in.
     */
    wechatState: 'wechat-binding-state',
  }),
  ...keep('cache', {
    appMode: 'appCurrentMode',
    tabMode: 'TabMode',
    hotAirports: 'airports_all_hot',
    employees: 'employees',
    /** Whether the last login was by password. The login page then opens with the password field. */
    loginType: 'login_type_cache',
    /** Whether the user agreed in the window of the privacy policy, which then no longer opens by itself. */
    agreedOnce: 'privacy_auto_popover_tag',
    /**
     * Whether the welcome pages were shown. On phones, the key is followed by the version of the installed
     * app, so that they show once for each version.
     */
    firstIn: 'first-in',
  }),
  testLoginUser: keep('device', 'test-login-user'),
};
