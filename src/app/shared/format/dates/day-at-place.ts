import { chineseTimeOf, chineseToday, phoneToday } from './timestamp-of';

interface Place {
  countryCode?: string;
  wasDomestic?: boolean;
}

/**
 * The clock of each country, by country code. The app knows an airport's country, but not its time zone. If
 * the country has several, the westernmost one counts. Otherwise, when it is past midnight in New York, users
 * couldn't search flights for the same evening in Los Angeles.
 */
const localTimeFormats = new Map<string, Intl.DateTimeFormat | undefined>();

/** Older browsers have only the property `timeZones`, newer ones the method `getTimeZones`. */
type Country = Intl.Locale & { timeZones?: string[]; getTimeZones?: () => string[] };

function clockOf(countryCode: string): Intl.DateTimeFormat | undefined {
  const country: Country = new Intl.Locale(`und-${countryCode}`);
  const zones = country.getTimeZones?.() ?? country.timeZones ?? [];
  const now = Date.now();
  return zones
    .map(timeZone => new Intl.DateTimeFormat('sv-SE', { timeZone, dateStyle: 'short', timeStyle: 'short' }))
    .map(clock => ({ clock, time: clock.format(now) }))
    .sort((one, next) => (one.time < next.time ? -1 : 1))
    .at(0)?.clock;
}

function knownClockOf(countryCode: string): Intl.DateTimeFormat | undefined {
  if (!/^[A-Z]{2}$/.test(countryCode)) return undefined;
  if (!localTimeFormats.has(countryCode)) localTimeFormats.set(countryCode, clockOf(countryCode));
  return localTimeFormats.get(countryCode);
}

/**
 * Whether a time ("YYYY-MM-DD HH:mm") is past at a place. A country can have several time zones: then the
 * time must be past in all of them. Without a country, it must be past everywhere in the world.
 */
export function isPastAt(place: Place | null | undefined, time: string): boolean {
  const { countryCode = '', wasDomestic } = place ?? {};
  if (wasDomestic || countryCode === 'CN') return time <= chineseTimeOf(Date.now()).slice(0, 16);
  return (
    time <= (knownClockOf(countryCode)?.format(Date.now()) ?? chineseTimeOf(Date.now() - 20 * 3_600_000))
  );
}

/**
 * Returns the current day at a place, or in China if `place` is missing. If the country has several time
 * zones, it is the day in the westernmost one. If the place has no country code, it is the phone's current
 * day.
 */
export function todayAt(place: Place | null | undefined): string {
  const { countryCode = '', wasDomestic } = place ?? { wasDomestic: true };
  if (wasDomestic || countryCode === 'CN') return chineseToday();
  return knownClockOf(countryCode)?.format(Date.now()).slice(0, 10) ?? phoneToday();
}
