/*
 * Checks which stored entries disappear when the login, the identity or the cache is cleared. A
 * table assigns groups of entry names to the events that must remove them. The test fills the
 * storage with all the names, runs one event and compares what is gone with the table. The
 * comparison is exact, so an entry that stays too long fails the test just as one that is removed
 * too early. The names are literals, so they don't follow a key that is renamed in the constants.
 */
import { TestBed } from '@angular/core/testing';
import { StorageService } from '../session/storage.service';

/**
 * Two users made here differ only in their id, so `nextUser` changes nothing else about the user.
 */
const userOf = (id: string) => ({ id, corpId: 'c', corpConfig: { corpType: 'Corporation' } });

/**
 * The keys are both the names of the tests and the values allowed in the table, so the compiler
 * rejects a misspelt event there.
 */
const events = {
  // The setup logs in with the token 'one', so 'two' is a real change of identity.
  switchIdentity: (storage: StorageService) => storage.switchEmployee('two'),
  /** Happens before a link or WeChat signs in a user: the last login is removed. */
  replaceLogin: (storage: StorageService) => storage.clearUserToken(),
  // Ends the login but leaves the entries that only clearing the cache removes, such as
  // 'city_cache_tag'.
  signOut: (storage: StorageService) => storage.clearUserInfo(),
  // No group lists this event: saving another user must remove nothing, so the expected array is
  // empty.
  nextUser: (storage: StorageService) => storage.saveUser(userOf('two')),
  // The reverse of signing out in one respect: 'login-user' and 'account-login-result' must
  // survive, so the user stays signed in.
  clearCache: (storage: StorageService) => storage.clearCache(),
  // Goes furthest and also removes 'test-login-user'. Only '7sent-orders', whose list of events is
  // empty, must remain.
  clear: (storage: StorageService) => storage.clear(),
};

/**
 * Stored entries, and the events above that must remove them. Some names contain a user's id ("7"), a token
 * or a version.
 */
const entries: [removedBy: (keyof typeof events)[], names: string[]][] = [
  [
    ['replaceLogin', 'signOut', 'clear'],
    ['account-login-result', 'account-basic-info'],
  ],
  [
    ['signOut', 'clear'],
    ['login-user', 'user-token', 'login-user-token'],
  ],
  [
    ['switchIdentity', 'replaceLogin', 'signOut', 'clearCache', 'clear'],
    [
      ...['tmc-flight-search-key', 'gp-sk-flight-search-key'].flatMap(prefix =>
        [
          'list',
          'list-back',
          'bunk-list',
          'bunk-list-back',
          'fill',
          'change-order',
          'change-order-confirm',
        ].map(page => `7${prefix}-${page}`),
      ),
      ...['tmc-flight', 'gp-sk-flight'].flatMap(prefix =>
        [
          'select-passenger',
          'select-seat',
          'select-reason',
          'select-date',
          'select-route',
          'operation-success',
        ].map(page => `7${prefix}-${page}`),
      ),
      '7tmc_pay_order_key',
      '7gp_sk_pay_order_key',
      'search-train-cache',
      'operation-train-cache',
      'trainOrder',
      'passenger',
      'train-order-insurance',
      'int-flight-order-detail',
      'int-insurance-info',
      '7flight-list0',
      '7flight-list1',
      '7bunk-list0',
      '7bunk-list1',
      '7flight-fill-order',
      '7insuranceOrder',
      '7distribution_traces_cache',
      '7research_key',
      '7flight-travel-type',
      'int-hotel-data-for-place-order',
      'add_traveller_cache_key',
      'gp_sk_add_traveller_cache_key',
    ],
  ],
  [
    ['replaceLogin', 'signOut', 'clearCache', 'clear'],
    [
      'wechat-should-binding-cache',
      'wechat-binding-state',
      'PAYMENT_TRANSACTION_ID',
      'hotel-map-info-cache',
      'int-hotel-map-info-cache',
      'hotel-search-params-cache',
      'int-hotel-detail',
      '7gp-quendar-login-dataemployee-token',
    ],
  ],
  [
    ['clearCache', 'clear'],
    [
      'city_cache_tag',
      'int-history-city',
      'selected_departure_station',
      'selected_arrival_station',
      'innerdeparture_cache_tag',
      'intdeparture_cache_tag',
      'innerarrival_cache_tag',
      'intarrival_cache_tag',
      'frequency-nationality',
      'defaultFlightStartDate',
      'defaultFlightEndDate',
      'defaultTrainDepartureDate',
      'hotel_empoyee_list_7',
      'hotel_employee_list_7',
      'int_hotel_empoyee_list_7',
      'employee-history-key_7',
      'has-approval-tab',
      'appCurrentMode',
      'TabMode',
      'airports_all_hot',
      'employees',
      'login_type_cache',
      'privacy_auto_popover_tag',
      'first-in',
      'first-in8.2', // on phones
      '7tmc-flight-search-key-home',
      '7gp-sk-flight-search-key-home',
      '7flight-home',
      'hotel-home-search-7',
      '7GuideListData',
      '7GuideDetailData',
      '7selected_bank_key',
      '7selected_budget_key',
      '712306-login',
      'hotel-brand-cache-tag',
      'int-hotel-city-list-cache',
      'airline_cache',
      'airport_cache',
      'int_airport_cache',
      'bank_cache',
      'budget_unit_cache',
      'plane_type_cache',
      'train_city_cache',
      'train_station_cache',
      'train_reservation_notice_cache',
      'train-city-group',
      'trainStation',
      'hotel-city-list-cache',
      '/dict/getAllDict',
      '/dict/getCurrentDictVersion',
    ],
  ],
  [['clear'], ['test-login-user', 'PrivacyAcceptStatus', 'wechat-openid-cache']],
  [[], ['7sent-orders']],
];

it.each(Object.keys(events) as (keyof typeof events)[])(
  'the event %s removes exactly the entries listed for it',
  async event => {
    const storage = TestBed.inject(StorageService);
    // The service writes its login data itself before the loop below, which fills only names that
    // are still undefined and so doesn't replace real data with 'stored'.
    await storage.cacheAccountLoginResult({ accountToken: 'a', employeeToken: 'one' });
    await storage.saveUser(userOf('one'));
    const names = entries.flatMap(([, group]) => group);
    for (const name of names) {
      if ((await storage.getValue(name)) === undefined) await storage.saveValue(name, 'stored');
    }

    await events[event](storage);
    // Some methods of `StorageService` return before they have removed all entries.
    await new Promise(done => setTimeout(done, 50));

    // `Promise.all` keeps the order of `names`, so `isStored[index]` belongs to `names[index]`.
    const isStored = await Promise.all(names.map(async name => (await storage.getValue(name)) !== undefined));
    // `toEqual` also compares the order. Both sides follow the order of the table, so they need no
    // sorting.
    expect(names.filter((_, index) => !isStored[index])).toEqual(
      entries.filter(([removedBy]) => removedBy.includes(event)).flatMap(([, group]) => group),
    );
  },
);
