import { chineseToday, phoneToday } from './moment-of';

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

/** The day that it is at a place, or still is somewhere in its country; the phone's where the country is unknown. */
export function todayAt(place: Place | null | undefined): string {
  const { countryCode = '', wasDomestic } = place ?? { wasDomestic: true };
  if (wasDomestic || countryCode === 'CN') return chineseToday();
  if (!/^[A-Z]{2}$/.test(countryCode)) return phoneToday();
  if (!clocks.has(countryCode)) clocks.set(countryCode, clockOf(countryCode));
  return clocks.get(countryCode)?.format(Date.now()).slice(0, 10) ?? phoneToday();
}
