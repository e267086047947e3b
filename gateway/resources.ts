/*
 * Answers the app's requests for reference data: airports, airlines, cities, stations, banks,
 * budget units and the dictionary. The lists are built when the modules load, and the handlers
 * only read them. What changes here is the version map in the server state, which `versioned`
 * reads at each request, so a raised number shows in the next response. Lookups differ in how they
 * report no match: some return null or an empty list, while the airport lookup by city refuses.
 */
import type { HotelCityRecord } from '../src/app/shared/resources/records.ts';
import { Refusal, pageOf, requireFields } from './area.ts';
import type { Area, Call } from './area.ts';
import { airports, domesticAirports, searchAirports } from './resources/airports.ts';
import * as catalogue from './resources/catalogue.ts';
import { cities } from './resources/cities.ts';
import { dictBunch } from './resources/dictionary.ts';
import { trainCities, trainStations } from './resources/stations.ts';
import { employeeOf } from './session.ts';
import { trainNotices } from './train/notices.ts';
import { part } from './server-state.ts';

/**
 * The current version of each reference list, by the name of the list. The app loads a list again if its
 * version has risen.
 */
export const versions = part(
  () =>
    new Map(
      [
        'airline',
        'airport',
        'bank',
        'budgetUnit',
        'plane_type',
        'trainCity',
        'trainStation',
        'trainReservationNotice',
        'hotelCity',
        'intHotelCity',
        'dictionary',
      ].map(name => [name, 1]),
    ),
);

/**
 * Built once at load from the shared city list, only with the field names that the hotel city
 * records use.
 */
const hotelCities: readonly HotelCityRecord[] = cities.map(({ code, name, pinyin, initials }) => ({
  code,
  name,
  pinyinName: pinyin,
  pinyinShortName: initials,
}));

/**
 * Returns the handler for a reference list. Its response contains the list in the field `field`, and the
 * list's version.
 */
const versioned =
  (field: string, list: readonly unknown[], resource: string) =>
  ({ serverState }: Call) => ({ [field]: list, version: versions(serverState).get(resource) });

/**
 * The dictionary is left out here because its version has its own call. As a result, `getVersion`
 * returns null for "dictionary", just as for an unknown name.
 */
const resourceVersions = ({ serverState }: Call) =>
  [...versions(serverState)]
    .filter(([name]) => name !== 'dictionary')
    .map(([resourceName, version]) => ({ resourceName, version }));

export const resourcesArea: Area = {
  open: {
    '/v1/resource-version/all': resourceVersions,
    '/v1/resource-version/getVersion': call => {
      requireFields(call.query, 'name');
      return resourceVersions(call).find(info => info.resourceName === call.query['name']) ?? null;
    },
    // For tests: raises the version of a list (or of "dictionary"), so the app loads it again.
    '/__gateway/raise': ({ serverState, query }) => {
      const name = query['name'];
      const version = versions(serverState).get(name);
      // Versions start at 1 and only rise, so a falsy value can only mean an unknown name. Without
      // this check, a misspelt name would be added to the map with the version NaN.
      if (!version) throw new Refusal(98, `未知资源: ${name}`);
      versions(serverState).set(name, version + 1);
      return { resourceName: name, version: version + 1 };
    },

    '/front/v1/dict/getAllDict': ({ serverState }) => ({
      dictVersion: versions(serverState).get('dictionary'),
      dictBunch,
    }),
    '/front/v1/dict/getCurrentDictVersion': ({ serverState }) => versions(serverState).get('dictionary'),
    '/front/v1/dict/getDict': ({ body }: Call<{ type: string }>) => {
      requireFields(body, 'type');
      return dictBunch[body.type] ?? [];
    },

    '/v1/commonAirline/getAllDomesticAirlines': versioned('airlines', catalogue.domesticAirlines, 'airline'),
    '/v1/commonAirline/getInternationalAirlines': () => [
      ...catalogue.domesticAirlines,
      ...catalogue.foreignAirlines,
    ],
    '/v1/plane-types/all': versioned('planeTypes', catalogue.planeTypes, 'plane_type'),
    '/v1/insurance/getByCode': ({ query }) => {
      requireFields(query, 'code');
      return catalogue.insurances.find(product => product.code === query['code']) ?? null;
    },

    '/v1/commonAirport/getAllDomesticAirports': versioned('airports', domesticAirports, 'airport'),
    '/v1/commonAirport/getSimpleInternationalAirports': versioned('airports', airports, 'airport'),
    '/v1/commonAirport/getAllHotDomesticAirports': () => {
      const seen = new Set<string>();
      // Keeps the first airport of each popular city. `seen.add` returns the set, which is truthy,
      // so it records the city and lets the airport through in one step. PEK passes and stores
      // BJS; PKX has the same city code and is dropped. HRB fails earlier, as its index is 0.
      return domesticAirports.filter(
        airport =>
          Number(airport.cityHotIndex) > 0 && !seen.has(airport.cityCode) && seen.add(airport.cityCode),
      );
    },
    '/v1/commonAirport/getCommonAirportByInnerCityCode': ({ query }) => {
      requireFields(query, 'innerCityCode');
      // A city with several airports yields the one listed first: TYO gives NRT, not HND.
      const found = airports.find(airport => airport.innerCityCode === query['innerCityCode']);
      if (!found) throw new Refusal(98, '该城市没有机场');
      return found;
    },
    '/v1/commonAirport/search': ({
      body,
    }: Call<{ keyword: string; airportType?: string; pageNumber?: number; pageSize?: number }>) => {
      // Without a type, all airports stay. "domesticOnly" keeps the domestic ones, and any other
      // value keeps only the foreign ones.
      const allowed = airports.filter(
        airport => !body.airportType || airport.wasDomestic === (body.airportType === 'domesticOnly'),
      );
      // A missing keyword becomes an empty text, for which the search finds nothing.
      return pageOf(searchAirports(allowed, body.keyword ?? ''), body);
    },

    '/v1/train-reservation-notice/getAll': versioned(
      'trainReservationNotices',
      trainNotices,
      'trainReservationNotice',
    ),
    '/v1/train-city/getAll': versioned('cities', trainCities, 'trainCity'),
    '/v1/train-station/getAll': versioned('stations', trainStations, 'trainStation'),
    '/domestic-hotel-resource/front/v1/city/getAllCity': versioned('cities', hotelCities, 'hotelCity'),
  },
  signedIn: {
    '/basic-resource/v1/verify-identity-bank/getAll': versioned('banks', catalogue.banks, 'bank'),
    '/basic-resource/v1/budget-unit/getAll': versioned('budgetUnits', catalogue.budgetUnits, 'budgetUnit'),
    '/basic-resource/v1/budget-unit/findBudgetsByKeyword': ({ body }: Call<{ param?: string }>) => {
      const text = body.param?.trim();
      // The blank case needs its own branch: every name includes the empty text, so the filter
      // would return the whole list.
      return text ? catalogue.budgetUnits.filter(unit => unit.name.includes(text)) : [];
    },
    '/front/v1/flight/findRelatedBudgetUnits': call =>
      catalogue.budgetUnitsOf(employeeOf(call).corpName).related,
    '/front/v1/corporation/getCorpBaseInfo': call => ({
      budgetUnitCode: catalogue.budgetUnitsOf(employeeOf(call).corpName).own?.code,
    }),
  },
};
