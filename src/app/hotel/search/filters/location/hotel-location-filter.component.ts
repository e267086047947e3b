/*
 * Loads the places of the current city, sorts them into groups and keeps one `choice` of open
 * group, open metro line and chosen place. Taps run that choice through the pure functions of
 * `location-groups`, which return a new one. The search service hears of it only when the user
 * confirms or resets. A change of the loaded places or of the search params computes the choice
 * afresh and drops unconfirmed taps.
 */
import { Component, computed, inject, linkedSignal, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { HotelTypeNamePipe } from '@app/shared/format/pipes/hotel-type-name.pipe';
import { HotelCityListService } from '@app/shared/resources/hotel-city-list.service';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { LoadedRecordComponent } from '@app/shared/ui/loaded-record/loaded-record.component';
import { HotelFilterFootComponent } from '../../filter-tabs/filter-foot.component';
import { HotelSearchService } from '../../hotel-search.service';
import {
  type HotelLocationGroup,
  type HotelLocationItem,
  hasPlace,
  locationGroups,
  openGroup,
  openPlace,
  tapItem,
} from './location-groups';

/**
 * The filter for a place in the city. The user first chooses a type of place, such as metro stations, and
 * then the place.
 */
@Component({
  selector: 'app-hotel-location-filter',
  imports: [HotelFilterFootComponent, HotelTypeNamePipe, LoadedRecordComponent, ThrottleClickDirective],
  templateUrl: './hotel-location-filter.component.html',
  styleUrl: '../../place-columns.scss',
  host: { style: '--place-columns-height: min(56vh, 420px)' },
})
export class HotelLocationFilterComponent {
  private readonly search = inject(HotelSearchService);
  private readonly cities = inject(HotelCityListService);
  readonly done = output<void>();

  /**
   * The city code is read inside the callback, so each run of it asks for the city that is current
   * at that moment.
   */
  protected readonly city = new LoadedRecord(() =>
    this.cities.getCityBaseInfo(this.search.currentCity?.code ?? ''),
  );
  private readonly params = toSignal(this.search.watchSearchParams());
  /**
   * Until the city has loaded, `{}` still yields three empty groups, so `openPlace` can fall back
   * to the first one.
   */
  protected readonly list = computed(() => locationGroups(this.city.value() ?? {}));
  /** The selected place. New search conditions replace the selection. */
  protected readonly choice = linkedSignal(() =>
    openPlace(this.list(), this.search.searchContext.locationType, this.params()?.condition?.position),
  );

  constructor() {
    this.city.load();
  }

  /**
   * A metro line counts as chosen through its stations: with 春熙路 chosen, its line is marked as
   * well.
   */
  protected isChosen(item: HotelLocationItem): boolean {
    return hasPlace(item, this.choice().place);
  }

  /**
   * Hands the chosen place on, so that looking into another group doesn't lose it.
   */
  protected onClickGroup(group: HotelLocationGroup): void {
    this.choice.update(({ place }) => openGroup(group, place));
  }

  protected onClickItem(item: HotelLocationItem): void {
    this.choice.update(choice => tapItem(choice, item));
  }

  protected onClickReset(): void {
    void this.search.updateLocationParams();
  }

  protected onClickOk(): void {
    const { place } = this.choice();
    // `place &&` passes undefined if nothing is chosen, which removes the place from the search.
    // For the district 武侯区 the arguments are its name and code, then `District`.
    void this.search.updateLocationParams(place && { name: place.name, code: place.code }, place?.type);
    this.done.emit();
  }
}
