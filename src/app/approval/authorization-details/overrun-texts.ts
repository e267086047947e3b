import { excessInYuan, inYuan } from '@app/shared/format/money';
import type { AuthorizeHotelBo, AuthorizeSheet } from '../records';

interface OverrunTexts {
  /** A text for each violated rule of the travel policy. */
  warnings: string[];
  reason: string;
}

type Texts = (string | undefined)[];

function hotelWarning(hotel: AuthorizeHotelBo): string {
  // The text shows the excess for one room and one night, so the total is divided by the numbers of both. An
  // unknown number counts as 1.
  const roomNights = (Number(hotel.days) || 1) * (Number(hotel.roomsCount) || 1);
  const excess = excessInYuan(Number(hotel.totalOverPrice ?? 0) / roomNights);
  const standard = `${hotel.cityLevelName ?? ''}酒店差标${inYuan(hotel.dayMaxPrice)}/间夜`;
  return [hotel.employeeRankName, `${standard},超出金额${excess}元/间夜`].filter(Boolean).join(':');
}

function textsOf({ bizType, flightBo, hotelBo, trainBo }: AuthorizeSheet): [warnings: Texts, reasons: Texts] {
  if (bizType === 'Flight' && flightBo) {
    const info = flightBo.ticketBo?.overrunInfo ?? {};
    return [
      [
        info.lowPriceWarningMsg,
        info.preDaysWarningMsg,
        info.departureTimeLimitWarningMsg,
        info.discountOverrunWarningMsg,
      ],
      [
        info.preDaysReasonMsg,
        info.lowPriceReasonText,
        info.departureTimeLimitReasonMsg,
        info.discountOverrunReasonText,
      ],
    ];
  }
  if (bizType === 'Hotel' && hotelBo) return [[hotelWarning(hotelBo)], [hotelBo.overPriceReasonText]];
  if (bizType === 'Train' && trainBo) return [[trainBo.overrunWarningMsg], [trainBo.overrunReasonText]];
  return [[], []];
}

/** The policy violations of an order, and the reasons for them. */
export function overrunTexts(sheet: AuthorizeSheet): OverrunTexts {
  const [warnings, reasons] = textsOf(sheet);
  const isGiven = (text: string | undefined): text is string => !!text;
  return { warnings: warnings.filter(isGiven), reason: reasons.filter(isGiven).join(',') };
}
