import type { AuthorizeSheet } from '../records';
import { overrunTexts } from './overrun-texts';

const hotel = { employeeRankName: '经理', cityLevelName: '一线城市', dayMaxPrice: 600, totalOverPrice: 301 };

it.each<[string, Partial<AuthorizeSheet>, string[], string]>([
  [
    'flights warn of the price first and explain the early booking first',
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
    'an excess is rounded for each night and room, as in the order',
    { bizType: 'Hotel', hotelBo: { ...hotel, days: 3, roomsCount: 1 } },
    ['经理:一线城市酒店差标600元/间夜,超出金额100元/间夜'],
    '',
  ],
  [
    'without nights the whole excess is told',
    { bizType: 'Hotel', hotelBo: hotel },
    ['经理:一线城市酒店差标600元/间夜,超出金额301元/间夜'],
    '',
  ],
  [
    'what the gateway leaves empty stays empty',
    {
      bizType: 'Hotel',
      hotelBo: {
        ...hotel,
        ...JSON.parse('{"employeeRankName":null,"cityLevelName":null,"dayMaxPrice":null}'),
      },
    },
    [':酒店差标元/间夜,超出金额301元/间夜'],
    '',
  ],
  ['other products say nothing', { bizType: 'IntFlight', hotelBo: hotel }, [], ''],
])('policy violations: %s', (_name, sheet, warnings, reason) => {
  expect(overrunTexts(sheet as AuthorizeSheet)).toEqual({ warnings, reason });
});
