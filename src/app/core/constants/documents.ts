/*
 * Codes for identity documents and passengers, each a constant object with a type of the same name
 * made from its values, not its keys.
 */
import { ValueOf } from './value-of';

export const DocType = {
  idCard: 'IdCard',
  passport: 'Passport',
  miliCard: 'MiliCard',
  taiwanPassCard: 'TaiwanPassCard',
  taiwanCard: 'TaiwanCard',
  hKMAPassCard: 'HKMAPassCard',
  hKMATWResidenceCard: 'HKMATWResidenceCard',
  foreignCard: 'ForeignCard',
  homeReturnCard: 'HomeReturnCard',
  other: 'Other',
  residenceBooklet: 'ResidenceBooklet',
  birthCertificate: 'BirthCertificate',
} as const;
export type DocType = ValueOf<typeof DocType>;

/**
 * Anchored at both ends: 5 to 15 letters or digits, so "E12345678" passes and "E1234 5678" fails
 * because of the space.
 */
export const DocRegex = { passport: /^[A-Za-z0-9]{5,15}$/ } as const;

export const PassengerTypeValues = { adult: 'Adult', child: 'Child', infant: 'Infant' } as const;
export type PassengerTypeValues = ValueOf<typeof PassengerTypeValues>;

export const PassengerAgeType = {
  unknow: 'Unkonw',
  adult: 'Adult',
  teenager: 'Teenager',
  child: 'Child',
  infant: 'Infant',
} as const;
export type PassengerAgeType = ValueOf<typeof PassengerAgeType>;
