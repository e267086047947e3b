/**
 * A day with a text in the calendar, such as "春节" or "班" (a weekend day on which people work). `holiday` is
 * true for days off, and `name` is the text above the day.
 */
export interface HolidayRecord {
  holiday: boolean;
  name: string;
  /** "YYYY-MM-DD" */
  date: string;
}

/** The days of a year that have a text in the calendar, such as "春节" or "班". The key is "MM-DD". */
export type HolidayTable = Readonly<Record<string, HolidayRecord>>;

export const CalendarPickMode = { single: 'single', range: 'range', multi: 'multi' } as const;
export type CalendarPickMode = (typeof CalendarPickMode)[keyof typeof CalendarPickMode];

export const CALENDAR_GRID_COLUMNS = 12;
/** How many more months the calendar shows after the first one. */
export const CALENDAR_MONTH_COUNT = 12;
export const CALENDAR_DATE_FORMAT = 'YYYY-MM-DD';
export const CALENDAR_MONTH_TITLE_FORMAT = 'YYYY[年]M[月]';
export const CALENDAR_WEEK_HEADERS: readonly string[] = ['日', '一', '二', '三', '四', '五', '六'];

// The days of each month that have a text in the calendar: day, text, and "*" for a day off.
const days2023 = `
01: 01元旦* 02休* 14北小年 15南小年 21除夕* 22春节* 23休* 24休* 25休* 26休* 27休* 28班 29班
02: 04立春 05元宵节 19雨水
03: 06惊蛰 08妇女节 21春分
04: 05清明* 20谷雨 23班 29休* 30休*
05: 01劳动节* 02休* 03休* 04青年节 06班 14母亲节 21小满
06: 01儿童节 06芒种 18父亲节 22端午节* 23休* 24休* 25班
07: 01建党节 07小暑 23大暑
08: 01建军节 08立秋 23处暑
09: 08白露 10教师节 23秋分 29中秋节* 30休*
10: 01国庆节* 02休* 03休* 04休* 05休* 06休* 07班 08班 23重阳节 24霜降
11: 08立冬 22小雪
12: 07大雪 22冬至 25圣诞节 30休* 31休*
`;
const days2024 = `
01: 01元旦* 06小寒 18腊八节 20大寒
02: 02北小年 03南小年 04班 09除夕 10春节* 11初二* 12初三* 13初四* 14初五* 15初六* 16初七休* 17初八休* 18班 19雨水 24元宵节
03: 05惊蛰 08妇女节 12植树节 20春分
04: 04清明* 05休* 06休* 07班 19谷雨 28班
05: 01劳动节* 02休* 03休* 04立夏休* 05休* 11班 20小满
06: 01儿童节 05芒种 08端午节* 09休* 10休* 16父亲节 21夏至
07: 01建党节 06小暑 22大暑
08: 01建军节 07立秋 10七夕节 18中元节 22处暑
09: 07白露 10教师节 14班 15休* 16休* 17中秋节* 22秋分 29班
10: 01国庆节* 02休* 03休* 04休* 05休* 06休* 07休* 08寒露 11重阳节 12班 23霜降
11: 07立冬 22小雪
12: 06大雪 21冬至 24平安夜 25圣诞节
`;

function readTable(year: number, months: string): HolidayTable {
  const table: Record<string, HolidayRecord> = {};
  for (const line of months.trim().split('\n')) {
    const [month, days] = line.split(': ');
    for (const day of days.split(' ')) {
      const key = `${month}-${day.slice(0, 2)}`;
      const name = day.slice(2).replace('*', '');
      table[key] = { holiday: day.endsWith('*'), name, date: `${year}-${key}` };
    }
  }
  return table;
}

const noHolidays: HolidayTable = {};
const holidays = new Map([
  [2023, readTable(2023, days2023)],
  [2024, readTable(2024, days2024)],
]);

/** Returns the days of a year that have a text in the calendar. Empty for years that have no table above. */
export function getHolidays(year: number): HolidayTable {
  return holidays.get(year) ?? noHolidays;
}
