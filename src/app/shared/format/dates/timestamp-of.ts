/**
 * The milliseconds of a time from the gateway. Texts without a zone are Chinese times, wherever the phone is.
 * NaN for a text that can't be read.
 */
export function timestampOf(time: string | number = ''): number {
  if (typeof time === 'number') return time;
  if (/(Z|[+-]\d\d:?\d\d)$/.test(time)) return Date.parse(time.replace(' ', 'T'));
  const [year, month, day, hour = 0, minute = 0, second = 0] = (time.match(/\d+/g) ?? []).map(Number);
  return Date.UTC(year, month - 1, day, hour - 8, minute, second);
}

/** The time in China at that timestamp: "YYYY-MM-DD HH:mm:ss". */
export const chineseTimeOf = (moment: number): string =>
  new Date(moment + 8 * 3_600_000).toISOString().slice(0, 19).replace('T', ' ');

/** The current day in China. */
export const chineseToday = (): string => chineseTimeOf(Date.now()).slice(0, 10);

/** The time on the phone's own clock at that timestamp, in the same form. */
export const phoneTimeOf = (moment: number): string =>
  chineseTimeOf(moment - (new Date(moment).getTimezoneOffset() + 480) * 60_000);

/** The current day where the phone is. Nights at hotels abroad are counted from it. */
export const phoneToday = (): string => phoneTimeOf(Date.now()).slice(0, 10);
