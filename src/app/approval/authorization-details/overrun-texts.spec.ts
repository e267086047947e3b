/*
 * Checks the warnings and the joined reason that overrunTexts builds for flights, hotels and a
 * product without texts. The table covers the order of the texts, the division by room nights, and
 * null values.
 */
import type { AuthorizeSheet } from '../records';
import { overrunTexts } from './overrun-texts';

/**
 * With 3 nights and 1 room, the excess of 301 becomes 301 / 3 = 100.33 and is shown as 100.
 * Without these numbers the divisor is 1, and 301 is shown.
 */
const hotel = { employeeRankName: '经理', cityLevelName: '一线城市', dayMaxPrice: 600, totalOverPrice: 301 };

// The last row carries hotel data on purpose: it shows that bizType selects the texts, not the
// data that happens to be present.
it.each<[string, Partial<AuthorizeSheet>, string[], string]>([
  [
    'a flight shows the price warning first, and the reason for the late booking first',
    {
      bizType: 'Flight',
      flightBo: {
        ticketBo: {
          overrunInfo: {
            preDaysWarningMsg: '未提前',
            lowPriceWarningMsg: '非最低价',
            lowPriceReasonText: '同行',
            preDaysReasonMsg: '临时',
            departureTimeLimitWarningMsg: '起飞太早',
            departureTimeLimitReasonMsg: '当日往返',
          },
        },
      },
    },
    ['非最低价', '未提前', '起飞太早'],
    '临时,同行,当日往返',
  ],
  [
    'a hotel shows the excess per room and night, rounded as in the order',
    { bizType: 'Hotel', hotelBo: { ...hotel, days: 3, roomsCount: 1 } },
    ['经理:一线城市酒店差标600元/间夜,超出金额100元/间夜'],
    '',
  ],
  [
    'a hotel without a number of nights shows the whole excess',
    { bizType: 'Hotel', hotelBo: hotel },
    ['经理:一线城市酒店差标600元/间夜,超出金额301元/间夜'],
    '',
  ],
  [
    'a hotel leaves out the values that the gateway sends as null',
    {
      bizType: 'Hotel',
      hotelBo: {
        ...hotel,
        ...JSON.parse('{"employeeRankName":null,"cityLevelName":null,"dayMaxPrice":null}'),
      },
    },
    ['酒店差标0元/间夜,超出金额301元/间夜'],
    '',
  ],
  ['an international flight shows no texts', { bizType: 'IntFlight', hotelBo: hotel }, [], ''],
])('policy violations: %s', (_name, sheet, warnings, reason) => {
  expect(overrunTexts(sheet as AuthorizeSheet)).toEqual({ warnings, reason });
});
