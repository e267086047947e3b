import { ValueOf } from './value-of';

export const CorpType = { tmc: 'Corporation', gp: 'Government', gpSk: 'GovernmentSK', sk: 'SK' } as const;
export type CorpType = ValueOf<typeof CorpType>;

export const ProductType = {
  Flight: 'Flight',
  IntFlight: 'IntFlight',
  Hotel: 'Hotel',
  IntHotel: 'IntHotel',
  Train: 'Train',
  CommonOrder: 'CommonOrder',
} as const;
export type ProductType = ValueOf<typeof ProductType>;

export const OrderProductType = {
  default: 'none',
  flight: 'Flight',
  intFlight: 'IntFlight',
  train: 'Train',
  hotel: 'Hotel',
  intHotel: 'IntHotel',
  car: 'Car',
  common: 'CommonOrder',
  other: 'Other',
} as const;
export type OrderProductType = ValueOf<typeof OrderProductType>;

export const TripType = { OneWay: 'OneWay', RoundTrip: 'RoundTrip' } as const;
export type TripType = ValueOf<typeof TripType>;

export const TravelType = {
  onBusiness: 'OnBusiness',
  onPrivate: 'OnPrivate',
  OnBusiness: 'OnBusiness',
  OnPrivate: 'OnPrivate',
} as const;
export type TravelType = ValueOf<typeof TravelType>;

/** Ways to pay an order. Booking pages offer the first two; the gateway also returns `CorpAccount`. */
export const PayMode = {
  CorpCredit: 'CorpCredit',
  Personally: 'Personally',
  CorpAccount: 'CorpAccount',
} as const;
export type PayMode = ValueOf<typeof PayMode>;

export const OrderSource = { Normal: 'Normal', Manual: 'Manual' } as const;
export type OrderSource = ValueOf<typeof OrderSource>;

export const OrderFlag = { normal: 'Normal', change: 'Change', return: 'Return' } as const;
export type OrderFlag = ValueOf<typeof OrderFlag>;

export const TravellerKind = { Employee: 'Employee', FrequentTraveller: 'FrequentTraveller' } as const;
export type TravellerKind = ValueOf<typeof TravellerKind>;

/** Platform names as Ionic returns them. */
export const PlatformType = { android: 'android', ios: 'ios', web: 'web' } as const;
export type PlatformType = ValueOf<typeof PlatformType>;

/** URL prefix of the pages for a kind of organisation. */
export function getRoutePrefix(corpType: string | null | undefined): 'tmc' | 'gp-sk' | '' {
  switch (corpType) {
    case CorpType.tmc:
    case CorpType.sk:
      return 'tmc';
    case CorpType.gp:
    case CorpType.gpSk:
      return 'gp-sk';
    default:
      return '';
  }
}

/** URL of the home tab for a kind of organisation. */
export const getHomeTabPath = (corpType?: string): string => `/tabs/${getRoutePrefix(corpType) || 'tmc'}`;

/**
 * Kinds of organisations whose users travel for the organisation. Other users travel for themselves, without
 * approval.
 */
export const organisationTypes: readonly string[] = [CorpType.tmc, CorpType.gp];
export const travelsForOrganisation = (corpType = ''): boolean => organisationTypes.includes(corpType);
