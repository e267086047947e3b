import { Injectable, inject, linkedSignal, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EMPTY, catchError, take } from 'rxjs';
import {
  type LinkLoginSearchParams,
  TrainLinkLoginPrepareService,
} from '@app/approval/link-login-prepare.service';
import { DefaultTrainRule, TrainDataKeys, organisationTypes } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import { StorageService } from '@app/core/session/storage.service';
import { injectToday } from '@app/shared/format/dates/inject-today';
import { chineseToday } from '@app/shared/format/dates/timestamp-of';
import { DatePickerService } from '@app/shared/ui/orvo-calendar/date-picker.service';
import type { TrainRuleInfo, TrainSearchContext, TrainStationChoice } from '../../search-records';
import { TrainCalendarHelper } from '../train-calendar-helper';
import { TrainRuleService } from '../train-rule.service';
import { TrainSearchContextService } from '../train-search-context.service';
import { TrainStationSelectService } from '../train-station-select.service';

/** Despite its name, returns true if the choice is invalid: departure and arrival are the same. */
const checkStationValid = (one?: TrainStationChoice, other?: TrainStationChoice): boolean =>
  !!one && !!other && one.stationCode === other.stationCode;

/** State of the search form for trains. */
@Injectable() // provided by the page
export class TrainHomeService {
  private readonly contexts = inject(TrainSearchContextService);
  private readonly stations = inject(TrainStationSelectService);
  private readonly rules = inject(TrainRuleService);
  private readonly datePicker = inject(DatePickerService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly logger = getLogger('TrainHomePage');

  readonly isOnBusiness = signal(true);
  readonly canSwitchTravelType = signal(true);
  /** True if the travel approval from the login link decides what the user can book on business trips. */
  readonly useExternalParams = signal(false);
  readonly fromStation = signal<TrainStationChoice | undefined>(undefined);
  readonly toStation = signal<TrainStationChoice | undefined>(undefined);
  readonly today = injectToday();
  /** The chosen day. It moves to today when it has passed, because the page may stay open overnight. */
  readonly departureDate = linkedSignal<string, string | undefined>({
    source: this.today,
    computation: (today, previous) => {
      const day = previous?.value;
      return day && day < today ? today : day;
    },
  });
  readonly onlyHyperTrain = signal(false);
  readonly trainRule = signal<TrainRuleInfo>(DefaultTrainRule);
  private isSelectingDeparture = true;
  /**
   * True once the user has changed something in the search form. Values from the login link, which may load
   * later, then don't replace the user's.
   */
  private isTouched = false;

  constructor() {
    // If the search of a ticket change is stored, remove it. Otherwise the train list would open with it.
    void inject(StorageService).remove(TrainDataKeys.operation);
    inject(AuthService)
      .checkTypes(organisationTypes)
      .pipe(take(1), takeUntilDestroyed())
      .subscribe(isOfOrganisation => {
        this.isOnBusiness.set(isOfOrganisation);
        this.canSwitchTravelType.set(isOfOrganisation);
      });
    this.stations
      .getSelectedStation()
      .pipe(takeUntilDestroyed())
      .subscribe(station => this.updateStation(station));
    this.rules
      .getTrainRuleInfo()
      .pipe(takeUntilDestroyed())
      .subscribe(rule => this.trainRule.set(rule));
    this.rules.getRule();
    const linkLogin = inject(TrainLinkLoginPrepareService);
    // `getRemoteParams` loads only the travel approval from the login link. `getLinkLoginParams` below also
    // loads the stations of its trip, which takes longer and may fail.
    linkLogin
      .getRemoteParams('Train')
      .pipe(
        catchError(() => EMPTY),
        takeUntilDestroyed(),
      )
      .subscribe(approval => this.useExternalParams.set(!!approval && !this.isPrivateByChoice));
    linkLogin
      .getLinkLoginParams('Train')
      .pipe(takeUntilDestroyed())
      .subscribe(params => params && this.takeExternalParams(params));
  }

  /** True if the user has chosen a private trip. It then stays private when a travel approval loads later. */
  private get isPrivateByChoice(): boolean {
    return this.isTouched && !this.isOnBusiness();
  }

  changeTravelType(isOnBusiness: boolean): void {
    this.isTouched = true;
    this.isOnBusiness.set(isOnBusiness);
  }

  selectStation(isDeparture: boolean): void {
    this.logger.info('selectStation', isDeparture);
    this.isSelectingDeparture = isDeparture;
    this.stations.isDeparture = isDeparture;
    void this.router.push('stations', { queryParams: { isDeparture } });
  }

  switchStation(): void {
    this.isTouched = true;
    const from = this.fromStation();
    this.fromStation.set(this.toStation());
    this.toStation.set(from);
  }

  async openCalendar(): Promise<void> {
    const daysAfterToday = this.trainRule().searchRule.searchDayLimit - 1;
    const [day] = await this.datePicker.pick(
      TrainCalendarHelper.prepareCalendarOptions(this.departureDate(), chineseToday(), daysAfterToday),
    );
    if (!day) return;
    this.isTouched = true;
    this.departureDate.set(day);
  }

  query(): void {
    const [fromStation, toStation] = [this.fromStation(), this.toStation()];
    if (!fromStation) return void this.alert.showMessageAlert('请选择出发站点!');
    if (!toStation) return void this.alert.showMessageAlert('请选择到达站点!');
    let trainDate = this.departureDate();
    if (!trainDate) return void this.alert.showMessageAlert('请选择出发日期!');
    // The chosen day may have passed, because the page can stay open overnight.
    const today = chineseToday();
    if (trainDate < today) this.departureDate.set((trainDate = today));
    const isOnBusiness = this.isOnBusiness();
    const context: TrainSearchContext = {
      isOnBusiness,
      travelType: isOnBusiness ? 'OnBusiness' : 'OnPrivate',
      trainDate,
      fromStation,
      toStation,
      onlyHyperTrain: this.onlyHyperTrain(),
      trainRule: this.trainRule(),
      queryId: '',
      canChangeDate: true,
    };
    this.logger.info('query', fromStation.name, toStation.name, trainDate);
    this.contexts.updateSearchContext(context);
    void this.router.push('train-list');
  }

  private updateStation(station: TrainStationChoice): void {
    const [own, other] = this.isSelectingDeparture
      ? [this.fromStation, this.toStation]
      : [this.toStation, this.fromStation];
    if (checkStationValid(station, other())) {
      // Wait until the station page has closed: each navigation closes open toasts.
      setTimeout(() => void this.toast.showSingleToast('不能选择同一个城市或车站'), 500);
      return;
    }
    this.isTouched = true;
    own.set(station);
  }

  /** Fills in the search from the login link, unless the user has already changed the form. */
  private takeExternalParams({ fromStation, toStation, pickedDays }: LinkLoginSearchParams): void {
    if (this.isTouched) return;
    this.fromStation.set(fromStation ?? undefined);
    this.toStation.set(toStation ?? undefined);
    this.departureDate.set(pickedDays[0]);
  }
}
