/**
 * Converts a time from the gateway to a timestamp in milliseconds. Times without a time zone are in Chinese
 * time. NaN if the text isn't a time.
 */
export function timestampOf(time?: string | number | null): number {
  if (typeof time === 'number') return time;
  if (!time) return NaN;
  if (/(Z|[+-]\d\d:?\d\d)$/.test(time)) return Date.parse(time.replace(' ', 'T'));
  const [year, month, day, hour = 0, minute = 0, second = 0] = (time.match(/\d+/g) ?? []).map(Number);
  return Date.UTC(year, month - 1, day, hour - 8, minute, second);
}

/** Converts a timestamp to Chinese time, "YYYY-MM-DD HH:mm:ss". */
export const chineseTimeOf = (moment: number): string =>
  new Date(moment + 8 * 3_600_000).toISOString().slice(0, 19).replace('T', ' ');

/** Returns the current day in China, "YYYY-MM-DD". */
export const chineseToday = (): string => chineseTimeOf(Date.now()).slice(0, 10);

/** Converts a timestamp to the phone's local time, "YYYY-MM-DD HH:mm:ss". */
export const phoneTimeOf = (moment: number): string =>
  chineseTimeOf(moment - (new Date(moment).getTimezoneOffset() + 480) * 60_000);

/**
 * Returns the current day in the phone's time zone. Used for hotels abroad, places without a known time zone,
 * and travel approvals.
 */
export const phoneToday = (): string => phoneTimeOf(Date.now()).slice(0, 10);
