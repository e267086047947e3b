import { chineseTimeOf, chineseToday, phoneToday } from './timestamp-of';

interface Place {
  countryCode?: string;
  wasDomestic?: boolean;
}

/** By country code: a clock of the country's time zone in which each day begins last. */
const clocks = new Map<string, Intl.DateTimeFormat | undefined>();

/** Older browsers have the property `timeZones` in place of the method. */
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
  if (!clocks.has(countryCode)) clocks.set(countryCode, clockOf(countryCode));
  return clocks.get(countryCode);
}

/**
 * Whether a time, "YYYY-MM-DD HH:mm", is past at a place. If only the country is known, the time must be past
 * in all its time zones; without a country, in all time zones of the world.
 */
export function isPastAt(place: Place | null | undefined, time: string): boolean {
  const { countryCode = '', wasDomestic } = place ?? {};
  if (wasDomestic || countryCode === 'CN') return time <= chineseTimeOf(Date.now()).slice(0, 16);
  return (
    time <= (knownClockOf(countryCode)?.format(Date.now()) ?? chineseTimeOf(Date.now() - 20 * 3_600_000))
  );
}

/** The current day at a place: in the last time zone of its country, or on the phone without a country. */
export function todayAt(place: Place | null | undefined): string {
  const { countryCode = '', wasDomestic } = place ?? { wasDomestic: true };
  if (wasDomestic || countryCode === 'CN') return chineseToday();
  return knownClockOf(countryCode)?.format(Date.now()).slice(0, 10) ?? phoneToday();
}
