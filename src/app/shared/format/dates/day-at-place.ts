import { chineseTimeOf, chineseToday, phoneToday } from './timestamp-of';

interface Place {
  countryCode?: string;
  wasDomestic?: boolean;
}

/** By the country. Each stands for the last of its time zones to begin a day. */
const clocks = new Map<string, Intl.DateTimeFormat | undefined>();

/** Older browsers have a property for what newer ones are asked. */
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
 * Whether the clocks of a place have passed a time: "YYYY-MM-DD HH:mm". Where only the country is known, all of its
 * clocks have; where that isn't either, all clocks of the world.
 */
export function isPastAt(place: Place | null | undefined, time: string): boolean {
  const { countryCode = '', wasDomestic } = place ?? {};
  if (wasDomestic || countryCode === 'CN') return time <= chineseTimeOf(Date.now()).slice(0, 16);
  return (
    time <= (knownClockOf(countryCode)?.format(Date.now()) ?? chineseTimeOf(Date.now() - 20 * 3_600_000))
  );
}

/** The day that it is at a place, or still is somewhere in its country; the phone's where the country is unknown. */
export function todayAt(place: Place | null | undefined): string {
  const { countryCode = '', wasDomestic } = place ?? { wasDomestic: true };
  if (wasDomestic || countryCode === 'CN') return chineseToday();
  return knownClockOf(countryCode)?.format(Date.now()).slice(0, 10) ?? phoneToday();
}
