/** The date and time in China as "YYYY-MM-DD HH:mm:ss", in whichever time zone the gateway runs. */
export const clockAt = (time: number): string =>
  new Date(time + 8 * 3_600_000).toISOString().slice(0, 19).replace('T', ' ');
export const clock = (daysFromNow = 0): string => clockAt(Date.now() + daysFromNow * 86_400_000);
export const day = (offset: number): string => clock(offset).slice(0, 10);
export const moment = (offset: number, time = '09:30:00'): string => `${day(offset)} ${time}`;
/** Converts a date and time in China, such as "2026-01-31 09:30:00", to milliseconds since 1970. */
export const timeOf = (text: string): number => Date.parse(`${text.replace(' ', 'T')}+08:00`);
