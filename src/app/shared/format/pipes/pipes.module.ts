import { NgModule } from '@angular/core';
import { AcrossDaysPipe } from './across-days.pipe';
import { AddressPipe } from './address.pipe';
import { AirlineImgPipe } from './airline-img.pipe';
import { BunkNamePipe } from './bunk-name.pipe';
import { BunkSeatPipe } from './bunk-seat.pipe';
import { CardNoShowPipe } from './card-no-show.pipe';
import { ControlValuePipe } from './control-value.pipe';
import { CountAcrossDaysPipe } from './count-across-days.pipe';
import { CountDaysPipe } from './count-days.pipe';
import { CrossDaysPipe } from './cross-days.pipe';
import { DiscountPipe } from './discount.pipe';
import { DocNoPipe } from './doc-no.pipe';
import { DurationFormatPipe } from './duration-format.pipe';
import { DurationShortPipe } from './duration-short.pipe';
import { DurationPipe } from './duration.pipe';
import { ErrorTipPipe } from './error-tip.pipe';
import { FlightPrizePointTagPipe } from './flight-prize-point-tag.pipe';
import { FlightSlowTagPipe } from './flight-slow-tag.pipe';
import { FormControlPipe } from './form-control.pipe';
import { FormatDatePipe } from './format-date.pipe';
import { FormatDayPipe } from './format-day.pipe';
import { HasErrorPipe } from './has-error.pipe';
import { HotelDaysPipe } from './hotel-days.pipe';
import { HotelSupplierNamePipe } from './hotel-supplier-name.pipe';
import { HotelTypeIconPipe } from './hotel-type-icon.pipe';
import { InnerHtmlPipe } from './inner-html.pipe';
import { IntFlightCityNamePipe } from './int-flight-city-name.pipe';
import { InvoiceStatusPipe } from './invoice-status.pipe';
import { InvoiceTypeNamePipe } from './invoice-type-name.pipe';
import { IsValidPipe } from './is-valid.pipe';
import { KeywordHighlightPipe } from './keyword-highlight.pipe';
import { LowPriceBunkPipe } from './low-price-bunk.pipe';
import { MobileEncryptPipe } from './mobile-encrypt.pipe';
import { NamePipe } from './name.pipe';
import { NumberCnPipe } from './number-cn.pipe';
import { PassengerNamePipe } from './passenger-name.pipe';
import { ResetTimePipe } from './reset-time.pipe';
import { ResidenceTimePipe } from './residence-time.pipe';
import { ReturnPriceInfoPipe } from './return-price-info.pipe';
import { RouteNamePipe } from './route-name.pipe';
import { SanitizePipe } from './sanitize.pipe';
import { SegmentDurationPipe } from './segment-duration.pipe';
import { SegmentPipe } from './segment.pipe';
import { StatusIconPipe } from './status-icon.pipe';
import { StayDurationPipe } from './stay-duration.pipe';
import { StopsTimePipe } from './stops-time.pipe';
import { StopsTypePipe } from './stops-type.pipe';
import { TextPipe } from './text.pipe';
import { ThumbnailPipe } from './thumbnail.pipe';
import { TimeSpanPipe } from './time-span.pipe';
import { TimeTickPipe } from './time-tick.pipe';
import { TotalDurationPipe } from './total-duration.pipe';
import { TripTypePipe } from './trip-type.pipe';
import { VerifyStatusPipe } from './verify-status.pipe';

const pipes = [
  AcrossDaysPipe,
  AddressPipe,
  AirlineImgPipe,
  BunkNamePipe,
  BunkSeatPipe,
  CardNoShowPipe,
  ControlValuePipe,
  CountAcrossDaysPipe,
  CountDaysPipe,
  CrossDaysPipe,
  DiscountPipe,
  DocNoPipe,
  DurationFormatPipe,
  DurationShortPipe,
  DurationPipe,
  ErrorTipPipe,
  FlightPrizePointTagPipe,
  FlightSlowTagPipe,
  FormControlPipe,
  FormatDatePipe,
  FormatDayPipe,
  HasErrorPipe,
  HotelDaysPipe,
  HotelSupplierNamePipe,
  HotelTypeIconPipe,
  InnerHtmlPipe,
  IntFlightCityNamePipe,
  InvoiceStatusPipe,
  InvoiceTypeNamePipe,
  IsValidPipe,
  KeywordHighlightPipe,
  LowPriceBunkPipe,
  MobileEncryptPipe,
  NamePipe,
  NumberCnPipe,
  PassengerNamePipe,
  ResetTimePipe,
  ResidenceTimePipe,
  ReturnPriceInfoPipe,
  RouteNamePipe,
  SanitizePipe,
  SegmentDurationPipe,
  SegmentPipe,
  StatusIconPipe,
  StayDurationPipe,
  StopsTimePipe,
  StopsTypePipe,
  TextPipe,
  ThumbnailPipe,
  TimeSpanPipe,
  TimeTickPipe,
  TotalDurationPipe,
  TripTypePipe,
  VerifyStatusPipe,
];

@NgModule({ imports: pipes, exports: pipes })
export class PipesModule {}
