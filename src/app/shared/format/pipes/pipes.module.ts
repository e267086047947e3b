// The app doesn't use this file, but code outside this repository may import it.
// The app also doesn't use the pipes that only this file imports.

import { NgModule } from '@angular/core';
import { AirlineNamePipe } from '@app/shared/resources/airline-name.pipe';
import { PlaneTypePipe } from '@app/shared/resources/plane-type.pipe';
import { AcrossDaysPipe } from './across-days.pipe';
import { AddressPipe } from './address.pipe';
import { AirlineImgPipe } from './airline-img.pipe';
import { AirportPipe } from './airport.pipe';
import { AvgPricePipe } from './avg-price.pipe';
import { BankCnNamePipe } from './bank-cn-name.pipe';
import { BudgetNamePipe } from './budget-name.pipe';
import { BunkNamePipe } from './bunk-name.pipe';
import { BunkSeatPipe } from './bunk-seat.pipe';
import { CardNoShowPipe } from './card-no-show.pipe';
import { ControlValuePipe } from './control-value.pipe';
import { CountAcrossDaysPipe } from './count-across-days.pipe';
import { CountDaysPipe } from './count-days.pipe';
import { CrossDaysPipe } from './cross-days.pipe';
import { DictFilteredItemsPipe } from './dict-filtered-items.pipe';
import { DictItemPipe } from './dict-item.pipe';
import { DictValuePipe } from './dict-value.pipe';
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
import { HotelTypeNamePipe } from './hotel-type-name.pipe';
import { InnerHtmlPipe } from './inner-html.pipe';
import { InsuranceTypeNamePipe } from './insurance-type-name.pipe';
import { InsurancePipe } from './insurance.pipe';
import { IntAirlineNamePipe } from './int-airline-name.pipe';
import { IntFlightCityNamePipe } from './int-flight-city-name.pipe';
import { InvoiceStatusPipe } from './invoice-status.pipe';
import { InvoiceTypeNamePipe } from './invoice-type-name.pipe';
import { IsValidPipe } from './is-valid.pipe';
import { KeywordHighlightPipe } from './keyword-highlight.pipe';
import { LowPriceBunkPipe } from './low-price-bunk.pipe';
import { MealPipe } from './meal.pipe';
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
import { StopsInfoPipe } from './stops-info.pipe';
import { StopsTimePipe } from './stops-time.pipe';
import { StopsTypePipe } from './stops-type.pipe';
import { TextPipe } from './text.pipe';
import { ThumbnailPipe } from './thumbnail.pipe';
import { TimeSpanPipe } from './time-span.pipe';
import { TimeTickPipe } from './time-tick.pipe';
import { TotalDurationPipe } from './total-duration.pipe';
import { TripTypePipe } from './trip-type.pipe';
import { VerifyStatusPipe } from './verify-status.pipe';

/**
 * One list serves as both imports and exports of the module, so the two can't drift apart. To add
 * a pipe, import its class above and name it here. Keep this a plain list of classes, because
 * Angular's compiler has to read it at build time. DictValuesPipe, PhrasesPipe and RuleLinesPipe
 * are not in it: a component that uses one of them has to import that class itself. Removing an
 * entry breaks the templates that get the pipe only through this module.
 */
const pipes = [
  AirlineNamePipe,
  PlaneTypePipe,
  AcrossDaysPipe,
  AddressPipe,
  AirlineImgPipe,
  AirportPipe,
  AvgPricePipe,
  BankCnNamePipe,
  BudgetNamePipe,
  BunkNamePipe,
  BunkSeatPipe,
  CardNoShowPipe,
  ControlValuePipe,
  CountAcrossDaysPipe,
  CountDaysPipe,
  CrossDaysPipe,
  DictFilteredItemsPipe,
  DictItemPipe,
  DictValuePipe,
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
  HotelTypeNamePipe,
  InnerHtmlPipe,
  InsuranceTypeNamePipe,
  InsurancePipe,
  IntAirlineNamePipe,
  IntFlightCityNamePipe,
  InvoiceStatusPipe,
  InvoiceTypeNamePipe,
  IsValidPipe,
  KeywordHighlightPipe,
  LowPriceBunkPipe,
  MealPipe,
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
  StopsInfoPipe,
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

/**
 * The pipes are standalone, so they stand in imports and not in declarations. Angular lets a
 * module export a standalone pipe only if the module also imports it, and without the export the
 * pipe would stay unknown to the templates of whoever imports PipesModule. The module provides no
 * services: pipes that call inject, such as DictItemPipe or MealPipe, get theirs from the
 * injectors at the place where the template uses them.
 */
@NgModule({ imports: pipes, exports: pipes })
export class PipesModule {}
